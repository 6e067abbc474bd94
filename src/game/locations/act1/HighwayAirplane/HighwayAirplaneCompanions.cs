namespace Clv;

/// <summary>Keeps Ravida and his companion beside the airplane during the conversation, because it does not stop.</summary>
public class HighwayAirplaneCompanions : VexelBehavior
{
    /// <summary>Metres that the airplane gets ahead before they follow.</summary>
    const float Behind = 0.7f;

    /// <summary>Positions between the two men, where neither character hides another.</summary>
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
