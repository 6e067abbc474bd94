namespace Clv;

/// <summary>Saves which of its nodes the player character is nearest to: itself or one of those below it.</summary>
public class TikiPlayerStartPositionSaver : VexelBehavior
{
    // Not in Create: the game also saves at the start of a scene, before a script has moved the player character to the saved position.
    protected override void Start() => EventManager.AddEventListener("pre-save", SavePosition);

    void SavePosition()
    {
        if (!Marker.main.follower.Exists()) return;
        GameStateManager.SetGameVar("tiki-player-position", TransformUtils.GetNearest(Marker.main.follower.node, [.. node.SelfAndDescendants()]).name, true);
    }
}
