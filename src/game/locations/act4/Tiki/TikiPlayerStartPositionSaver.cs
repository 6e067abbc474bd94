namespace Clv;

/// <summary>Saves the name of the start position nearest to the player character: this node or one of its descendants.</summary>
public class TikiPlayerStartPositionSaver : VexelBehavior
{
    // Not in Create: the game also saves at the start of a scene, before a script has moved the player character to the saved position.
    protected override void Start() => EventManager.AddEventListener("pre-save", SavePosition);

    void SavePosition()
    {
        if (!Marker.main.follower.Exists()) return;
        GameStateManager.SetGameVar("tiki-player-position", TransformUtils.GetNearest(Marker.main.follower.node, [.. node.GetSelfAndDescendants()]).name, true);
    }
}
