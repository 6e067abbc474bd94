namespace Clv;

/// <summary>A position where the character stays for a while: <see cref="waitRange"/> has the minimum and the maximum in seconds.</summary>
public class DistillerySkeletonSpot
{
    public Node location;
    public Vector2 waitRange;
    public int index;
}

/// <summary>Walks from spot to spot, in order or at random.</summary>
public class DistillerySkeletonWanderer : VexelBehavior
{
    public bool randomlyMoveBetweenSpots;
    public List<DistillerySkeletonSpot> spots = [];
    public DistillerySkeletonSpot currentSpot;
    public bool isMoving;
    public float timeout;
    public CharacterManager manager;

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        for (int i = 0; i < spots.Count; i++) spots[i].index = i;
        currentSpot = spots.LastOrDefault();
    }

    protected override void Update()
    {
        if (isMoving || spots.Count == 0) return;
        timeout = MathF.Max(timeout - Clock.Delta, 0);
        if (timeout > 0) return;
        currentSpot = ChooseNextSpot();
        isMoving = true;
        manager.MoveTo(currentSpot.location, OnArrived);
    }

    void OnArrived()
    {
        isMoving = false;
        timeout = SharedRandom.Range(currentSpot.waitRange.X, currentSpot.waitRange.Y);
    }

    DistillerySkeletonSpot ChooseNextSpot() => randomlyMoveBetweenSpots && spots.Count > 1
        ? SharedRandom.Pick(spots.FindAll(spot => spot != currentSpot))
        : spots[(currentSpot.index + 1) % spots.Count];
}
