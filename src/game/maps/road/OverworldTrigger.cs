namespace Clv;

/// <summary>Pointer input on the map. A click or tap beside the roads sends the truck to the nearest corner of a road.</summary>
public class OverworldTrigger : MarkerTrigger
{
    /// <summary>Node with a mesh that contains the corners of all roads.</summary>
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
        // The agent is only asked whether the point is on a road, and keeps its current destination.
        var previousDestination = agent.destination;
        if (!agent.SetDestination(point)) point = GetNearestVertex(point);
        agent.SetDestination(previousDestination);
        Marker.main.Drop(point, false, true);
    }

    public override void OnTap() => OnPointerRelease();

    public Vector3 GetNearestVertex(Vector3 point)
    {
        var localPoint = navMeshObject.PointToLocal(point);
        var nearest = Vector3.Zero;
        float minDistance = float.PositiveInfinity;
        foreach (var corner in navMesh.Positions)
        {
            float distance = Vector3.DistanceSquared(corner, localPoint);
            if (distance >= minDistance) continue;
            minDistance = distance;
            nearest = corner;
        }
        return navMeshObject.PointToWorld(nearest);
    }
}
