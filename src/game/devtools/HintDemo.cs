namespace Clv;

/// <summary>The frame of the gamepad goes from thing to thing, and takes each.</summary>
public class HintDemo : Behaviour
{
    public Node[] targets = [];
    public float interval = 2;

    protected override void Start() => StartCoroutine(GoRound());

    IEnumerator<Wait> GoRound()
    {
        while (true)
            foreach (var thing in targets)
            {
                Hint.Track(thing);
                yield return Wait.Seconds(interval / 2);
                Hint.current.Action();
                yield return Wait.Seconds(interval / 2);
            }
    }
}
