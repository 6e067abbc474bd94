/*
 * Runs one endless coroutine: wait, Board, glide to the next landing, Land. Board lists the
 * walkers on deck in passengers and switches off their agents and the deck's mesh, MoveTo shifts
 * raft and passengers by the same offset, and Land undoes what Board did. At least two landings
 * are needed, as the first trip goes to index 1.
 */
namespace Clv;

/// <summary>Travels between landings, and carries the characters that stand on it. They can only get on and off while it lies still.</summary>
[Order(-1)]
public class Raft : Behaviour
{
    public List<Node> landings = [];
    public float stopDuration = 4;
    public float speed = 0.9f;

    readonly List<TapWalker> passengers = [];
    NavMesh deck;

    protected override void Start()
    {
        deck = Get<NavMesh>();
        node.Position = landings[0].Position;
        StartCoroutine(Travel());
    }

    IEnumerator<Wait> Travel()
    {
        for (int next = 1; ; next = (next + 1) % landings.Count)
        {
            yield return Wait.Seconds(stopDuration);
            Board();
            Vector3 from = node.Position, to = landings[next].Position;
            float travelDuration = Vector3.Distance(from, to) / speed;
            for (float time = 0; time < travelDuration; time += Clock.Delta)
            {
                float progress = time / travelDuration;
                // Eases in and out: a progress of 0.25 gives 0.0625 * 2.5 = 0.156 of the way, and
                // 0.5 gives 0.5.
                MoveTo(Vector3.Lerp(from, to, progress * progress * (3 - 2 * progress)));
                yield return null;
            }
            // The loop ends before progress reaches 1, so this step puts the raft exactly on the
            // landing.
            MoveTo(to);
            Land();
        }
    }

    void Board()
    {
        foreach (var walker in Stage.FindAll<TapWalker>())
            if (IsOnDeck(walker.node.Position)) passengers.Add(walker);
        foreach (var walker in passengers)
        {
            walker.IsCarried = true;
            walker.Get<NavAgent>().enabled = false;
        }
        deck.enabled = false;
    }

    void Land()
    {
        deck.enabled = true;
        foreach (var walker in passengers)
        {
            walker.IsCarried = false;
            walker.Get<NavAgent>().enabled = true;
        }
        passengers.Clear();
    }

    void MoveTo(Vector3 newPosition)
    {
        // Passengers go first, because the offset needs the raft's old position.
        foreach (var walker in passengers) walker.node.Translate(newPosition - node.Position);
        node.Position = newPosition;
    }

    bool IsOnDeck(Vector3 point)
    {
        var box = Bounds.Between(deck.outline.Aggregate(Vector3.Min), deck.outline.Aggregate(Vector3.Max) + Axis.Up * 0.5f);
        return box.Contains(node.PointToLocal(point));
    }
}
