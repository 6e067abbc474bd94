namespace Clv;

/// <summary>Moves the gamepad's selection frame from node to node, and lets it flash on each.</summary>
public class HintDemo : Behaviour
{
    public Node[] targets = [];
    public float interval = 2;

    protected override void Start() => StartCoroutine(TrackTargets());

    IEnumerator<Wait> TrackTargets()
    {
        while (true)
            foreach (var trackedNode in targets)
            {
                Hint.Track(trackedNode);
                yield return Wait.Seconds(interval / 2);
                Hint.current.Action();
                yield return Wait.Seconds(interval / 2);
            }
    }
}
