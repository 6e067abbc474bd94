namespace Clv;

/// <summary>Lets ghosts appear at the tram's sparks while its light is off.</summary>
public class DavivurMineGhostManager : VexelBehavior
{
    [Singleton] public static DavivurMineGhostManager main;

    /// <summary>Seconds after which a ghost vanishes, unless the light comes on earlier.</summary>
    public float summonDuration = 1;
    public float globalChanceOfAppearing = 1;
    public DavivurMineTramLight tramLight;
    public List<DavivurMineGhostCluster> clusters = [];

    public bool darkness => tramLight.toggleMultiplier == 0;

    protected override void Start()
    {
        clusters = node.GetAllInChildren<DavivurMineGhostCluster>(false);
        EventManager.AddEventListener("davivur-mine-spark", Summon);
        EventManager.AddEventListener("tram-light-on", Vanish);
    }

    public void Summon()
    {
        if (!darkness || SharedRandom.Value >= globalChanceOfAppearing) return;
        foreach (var cluster in clusters)
            if (IsNear(cluster)) cluster.Summon();
    }

    public void Vanish()
    {
        foreach (var cluster in clusters)
            if (IsNear(cluster)) cluster.Vanish();
    }

    static bool IsNear(DavivurMineGhostCluster cluster) => cluster.node.IsActiveInScene && cluster.inProximity;
}
