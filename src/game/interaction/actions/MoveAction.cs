namespace Clv;

/// <summary>Sends the player character to a position. The tabs of this actor and of <see cref="auxActors"/> are hidden until the marker is lifted again.</summary>
public class MoveAction : ActorAction
{
    public Node endpoint;
    public bool silent;
    public Actor[] auxActors = [];

    public override void OnActionReady()
    {
        Marker.main.Drop(endpoint.Position, silent, true);
        EventManager.AddEventListener("marker-lifted", () => Suppress(false), true);
        Suppress(true);
        Release();
    }

    void Suppress(bool value)
    {
        foreach (var a in auxActors.Append(actor))
            if (a.Exists()) a.suppress = value;
    }
}
