namespace Clv;

/// <summary>Remembers beside which of its places one stood. It and those below it count.</summary>
public class TikiPlayerStartPositionSaver : VexelBehavior
{
    // Not before: arriving is saved, too, and would forget the place at once.
    protected override void Start() => EventManager.AddEventListener("pre-save", Remember);

    void Remember()
    {
        if (!Marker.main.follower.Exists()) return;
        GameStateManager.SetGameVar("tiki-player-position", TransformUtils.GetNearest(Marker.main.follower.node, [.. node.SelfAndDescendants()]).name, true);
    }
}
