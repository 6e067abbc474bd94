namespace Clv;

public enum DavivurMineGhostType
{
    Default,
    /// <summary>Turns to the tram.</summary>
    Observer,
    /// <summary>Goes the same way as the tram.</summary>
    Walker,
}

/// <summary>Somebody whom one sees for a moment by the light of a spark. What stands below it are the people whom it may be.</summary>
public class DavivurMineGhost : VexelBehavior
{
    public DavivurMineGhostType type;
    /// <summary>With each spark.</summary>
    public float chanceOfAppearing = 1;
    /// <summary>Where they appear, if not where they stand.</summary>
    public Node summonTransform;
    public Node body;
    public List<Node> bodies = [];

    static DavivurMineTram tram => DavivurMineTram.main;

    protected override void Start()
    {
        bodies = [.. node.Children];
        foreach (var child in bodies) child.Active = false;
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
        body.Active = true;
        body.Get<ClipPlayer>()?.PlayFrom("MineGhostFade", 1);
        yield return Wait.Seconds(DavivurMineGhostManager.main.summonDuration);
        Vanish();
    }

    public void Vanish() => body.Active = false;
    public void SummonDefault() { }
    public void SummonObserver() => Face(tram.position - node.Position);
    public void SummonWalker() => Face(tram.forward * (tram.velocity < 0 ? -1 : 1));

    void Face(Vector3 direction) => node.Forward = (direction with { Y = 0 }).Normalized();
}
