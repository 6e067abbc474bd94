namespace Clv;

/// <summary>A thing ashore that she looks at, and goes to, when somebody points at it.</summary>
public class ExchangeFlashlightHint : VexelBehavior
{
    /// <summary>This thing itself unless another is named.</summary>
    public Node poi;
    /// <summary>Where to stand.</summary>
    public Node stand;

    public void OnPointerOver() => Show(Pointer.pressed);
    public void OnTap() => Show(true);

    void Show(bool looks)
    {
        if (ExchangeMotorboat.main.haveRavida) return;
        if (looks && !DialogManager.main.dialogRunning) Marker.main.manager.LookAt(poi.OrNull() ?? node);
        if (stand.Exists()) Marker.main.Drop(stand.Position, true, true);
    }
}
