namespace Clv;

/// <summary>Nobody stops for a talk here: Ravida keeps up with the men, a few steps at a time.</summary>
public class HighwayAirplaneCompany : VexelBehavior
{
    /// <summary>How far they get ahead before he follows.</summary>
    const float Behind = 0.9f;
    /// <summary>Metres from the truck's middle to its bumper, and how far that is outside the picture, in its widths, before nobody sees what the truck does.</summary>
    const float Bumper = 3.7f, Unseen = 0.04f;

    public Node beside;
    /// <summary>The truck, and what it offers. It stays just outside the picture, so that nobody who has talked for long walks back for a minute.</summary>
    public List<Node> truck = [];
    Actor actor;
    Vector3 before;

    protected override void Create() => actor = Get<Actor>();

    protected override void Update()
    {
        if (!actor.activeAction.Exists() || !actor.activeAction.playerReady) return;
        var player = Marker.main.manager;
        var ahead = beside.Parent.Forward;
        float way = Vector3.Dot(beside.Position - before, ahead);
        before = beside.Position;
        if (way < 1 && Camera.Main is { } camera && camera.WorldToViewport(truck[0].Position + ahead * Bumper).X < -Unseen) truck.ForEach(part => part.Position += ahead * way);
        if (player.isMoving || Vector3.Distance(player.node.Position, beside.Position) < Behind) return;
        player.MoveTo(beside.Position + ahead * Behind / 2, beside.Forward);
    }
}
