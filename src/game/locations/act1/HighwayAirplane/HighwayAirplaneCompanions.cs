namespace Clv;

/// <summary>Keeps Ravida and his companion beside the airplane during the conversation, because it does not stop.</summary>
public class HighwayAirplaneCompanions : VexelBehavior
{
    /// <summary>Metres that the airplane gets ahead before they follow. They then walk half as far beyond their positions.</summary>
    const float FollowDistance = 0.7f;

    /// <summary>Positions of the player character and the companion beside the airplane.</summary>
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
            CatchUp(companion, companionPosition);
        }
        if (player.isMoving || Vector3.Distance(player.node.Position, playerPosition.Position) < FollowDistance) return;
        CatchUp(player, playerPosition);
        if (companion != null) CatchUp(companion, companionPosition);
    }

    static void CatchUp(CharacterManager character, Node target) => character.MoveTo(target.Position + target.Parent.Forward * FollowDistance / 2, target.Forward);
}
