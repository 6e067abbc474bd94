namespace Clv;

/// <summary>Moves a cluster of ghosts to the tram at each spark, and only lets it appear while the player character is in this volume.</summary>
public class DavivurMineGhostFollowers : PresenceVolume
{
    public DavivurMineTram tram;
    public DavivurMineGhostCluster cluster;
    /// <summary>The cluster's own probability, which applies while the player character is in this volume.</summary>
    public float chanceOfAppearing;

    protected override void Start()
    {
        chanceOfAppearing = cluster.chanceOfAppearing;
        EventManager.AddEventListener("davivur-mine-spark", Move);
    }

    public void Move() => cluster.node.Position = tram.position;

    protected override void Update() => cluster.chanceOfAppearing = havePlayer ? chanceOfAppearing : 0;
}
