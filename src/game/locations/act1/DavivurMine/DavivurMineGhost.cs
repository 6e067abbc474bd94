namespace Clv;

public enum DavivurMineGhostType
{
    Default,
    /// <summary>Faces the tram.</summary>
    Observer,
    /// <summary>Faces the direction in which the tram drives.</summary>
    Walker,
}

/// <summary>A ghost that may appear for a moment at a spark of the tram, as one of its child nodes, picked at random.</summary>
public class DavivurMineGhost : VexelBehavior
{
    public DavivurMineGhostType type;
    /// <summary>Probability of appearing when the ghost's cluster appears, 0 to 1.</summary>
    public float chanceOfAppearing = 1;
    /// <summary>Position and rotation at which the ghost appears. Empty: those of the child node.</summary>
    public Node summonTransform;
    public Node body;
    public List<Node> bodies = [];

    static DavivurMineTram tram => DavivurMineTram.main;

    protected override void Start()
    {
        bodies = [.. node.Children];
        foreach (var child in bodies) child.IsActive = false;
        body = bodies[0];
    }

    public void Summon()
    {
        if (SharedRandom.Value >= chanceOfAppearing) return;
        body = SharedRandom.Pick(bodies);
        if (summonTransform.Exists()) body.SetPositionAndRotation(summonTransform.Position, summonTransform.Rotation);
        StartCoroutine(Show());
    }

    IEnumerator<Wait> Show()
    {
        switch (type)
        {
            case DavivurMineGhostType.Observer: SummonObserver(); break;
            case DavivurMineGhostType.Walker: SummonWalker(); break;
            default: SummonDefault(); break;
        }
        body.IsActive = true;
        body.Get<ClipPlayer>()?.PlayFrom("MineGhostFade", 1);
        yield return Wait.Seconds(DavivurMineGhostManager.main.summonDuration);
        Vanish();
    }

    public void Vanish() => body.IsActive = false;
    public void SummonDefault() { }
    public void SummonObserver() => Face(tram.position - node.Position);
    public void SummonWalker() => Face(tram.forward * (tram.velocity < 0 ? -1 : 1));

    void Face(Vector3 direction) => node.Forward = (direction with { Y = 0 }).Normalized();
}
