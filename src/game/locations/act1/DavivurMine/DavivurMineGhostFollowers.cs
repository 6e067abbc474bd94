namespace Clv;

/// <summary>Along some ways people keep up with the tram.</summary>
public class DavivurMineGhostFollowers : PresenceVolume
{
    public DavivurMineTram tram;
    public DavivurMineGhostCluster cluster;
    /// <summary>The cluster's own.</summary>
    public float chanceOfAppearing;

    protected override void Start()
    {
        chanceOfAppearing = cluster.chanceOfAppearing;
        EventManager.AddEventListener("davivur-mine-spark", Move);
    }

    public void Move() => cluster.node.Position = tram.position;

    protected override void Update() => cluster.chanceOfAppearing = havePlayer ? chanceOfAppearing : 0;
}
