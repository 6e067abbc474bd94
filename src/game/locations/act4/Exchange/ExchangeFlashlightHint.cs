namespace Clv;

/// <summary>An object ashore. While the pointer is over it, Raverav walks to <see cref="stand"/>. If the player presses there, she also looks at the object.</summary>
public class ExchangeFlashlightHint : VexelBehavior
{
    /// <summary>The node that Raverav looks at. If empty, she looks at this node.</summary>
    public Node poi;
    /// <summary>The position to which Raverav walks. Optional.</summary>
    public Node stand;

    public void OnPointerOver() => GuideCharacter(Pointer.pressed);
    public void OnTap() => GuideCharacter(true);

    void GuideCharacter(bool shouldLook)
    {
        if (ExchangeMotorboat.main.haveRavida) return;
        if (shouldLook && !DialogManager.main.dialogRunning) Marker.main.manager.LookAt(poi.OrNull() ?? node);
        if (stand.Exists()) Marker.main.Drop(stand.Position, true, true);
    }
}
