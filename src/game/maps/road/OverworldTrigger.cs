namespace Clv;

/// <summary>The map under the finger: a tap beside the road means the nearest point of it.</summary>
public class OverworldTrigger : MarkerTrigger
{
    /// <summary>Shows a mesh with the corners of the roads.</summary>
    public Node navMeshObject;
    public NavAgent agent;
    public Mesh navMesh;
    public bool dialogActive;

    protected override void Start()
    {
        base.Start();
        navMesh = navMeshObject.Get<Renderer>().mesh;
        EventManager.AddEventListener("actor-lock", () => dialogActive = true);
        EventManager.AddEventListener("actor-release", () => dialogActive = false);
    }

    public override void OnPointerRelease()
    {
        if (dialogActive) return;
        if (Actor.current.Exists())
        {
            Actor.current.Release();
            Marker.main.Unlock(false);
        }
        var point = Pointer.GetWorldPoint();
        // The agent only answers whether the point lies on a road; it goes on to where it was going.
        var before = agent.destination;
        if (!agent.SetDestination(point)) point = GetNearestVertex(point);
        agent.SetDestination(before);
        Marker.main.Drop(point, false, true);
    }

    public override void OnTap() => OnPointerRelease();

    public Vector3 GetNearestVertex(Vector3 point)
    {
        var local = navMeshObject.PointToLocal(point);
        var nearest = Vector3.Zero;
        float best = float.PositiveInfinity;
        foreach (var corner in navMesh.positions)
        {
            float distance = Vector3.DistanceSquared(corner, local);
            if (distance >= best) continue;
            best = distance;
            nearest = corner;
        }
        return navMeshObject.PointToWorld(nearest);
    }
}
