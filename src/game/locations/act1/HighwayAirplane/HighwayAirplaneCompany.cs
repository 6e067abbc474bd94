namespace Clv;

/// <summary>Nobody stops for a talk here: Ravida keeps up with the men, a few steps at a time.</summary>
public class HighwayAirplaneCompany : VexelBehavior
{
    /// <summary>How far they get ahead before he follows.</summary>
    const float Behind = 0.9f;

    public Node beside;
    Actor actor;

    protected override void Create() => actor = Get<Actor>();

    protected override void Update()
    {
        if (!actor.activeAction.Exists() || !actor.activeAction.playerReady) return;
        var player = Marker.main.manager;
        if (player.isMoving || Vector3.Distance(player.node.Position, beside.Position) < Behind) return;
        player.MoveTo(beside.Position + beside.Parent.Forward * Behind / 2, beside.Forward);
    }
}
