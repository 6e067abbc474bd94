namespace Clv;

/// <summary>Ghosts that belong together. They only appear while the player character is in this volume, and each spark first draws whether the whole cluster may appear.</summary>
public class DavivurMineGhostCluster : VexelBehavior
{
    public float chanceOfAppearing = 1;
    public bool inProximity;
    public List<DavivurMineGhost> ghosts = [];

    protected override void Start() => ghosts = node.GetAllInChildren<DavivurMineGhost>(false);

    protected override void PhysicsStep() => inProximity = false;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag == "Player") inProximity = true;
    }

    public void Summon()
    {
        if (SharedRandom.Value >= chanceOfAppearing) return;
        foreach (var ghost in ghosts)
            if (ghost.node.IsActiveInScene) ghost.Summon();
    }

    public void Vanish()
    {
        foreach (var ghost in ghosts)
            if (ghost.node.IsActiveInScene) ghost.Vanish();
    }
}
