namespace Clv;

/// <summary>The frame of the gamepad goes from thing to thing, and takes each.</summary>
public class HintDemo : Behaviour
{
    public Node[] things = [];
    public float every = 2;

    protected override void Start() => Run(GoRound());

    IEnumerator<Wait> GoRound()
    {
        while (true)
            foreach (var thing in things)
            {
                Hint.Track(thing);
                yield return Wait.Seconds(every / 2);
                Hint.current.Action();
                yield return Wait.Seconds(every / 2);
            }
    }
}
