namespace Clv;

/// <summary>Nobody stops for a talk here: Ravida keeps up with the men, a few steps at a time, and so does who comes along with him.</summary>
public class HighwayAirplaneCompanions : VexelBehavior
{
    /// <summary>How far they get ahead before he follows.</summary>
    const float Behind = 0.7f;

    /// <summary>His place and hers, between the two men, so that nobody hides them.</summary>
    public Node playerPosition, companionPosition;
    Actor actor;
    CharacterManager companion;

    protected override void Create() => actor = Get<Actor>();

    protected override void Update()
    {
        var player = Marker.main.manager;
        if (!actor.activeAction.Exists() || !actor.activeAction.playerReady)
        {
            companion?.Follow(player);
            companion = null;
            return;
        }
        if (companion == null && CharacterCompanion.GetParty(player) is [_, var other, ..])
        {
            companion = other;
            companion.ClearFollow();
            KeepUp(companion, companionPosition);
        }
        if (player.isMoving || Vector3.Distance(player.node.Position, playerPosition.Position) < Behind) return;
        KeepUp(player, playerPosition);
        if (companion != null) KeepUp(companion, companionPosition);
    }

    static void KeepUp(CharacterManager who, Node place) => who.MoveTo(place.Position + place.Parent.Forward * Behind / 2, place.Forward);
}
