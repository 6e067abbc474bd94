namespace Clv.UI;

public enum OverlayPlacement { BottomCenter, BottomLeft, BottomRight, TopCenter, TopLeft, TopRight, Origin }

[Flags]
public enum OverlayLock { InputLock = 1, MarkerLock = 2, DialogRunning = 4, CurrentActorActive = 8, AllActorsSuppressed = 16 }

/// <summary>Stands on the node of an overlay action and acts when that is pressed.</summary>
public interface IOverlayActionHandler
{
    void InvokeOverlayAction();
}

/// <summary>A button, label or model at the edge of the screen.</summary>
public abstract class OverlayElement : VexelBehavior
{
    public string elementId;
    public OverlayPlacement placement;
    public Vector2 localPosition;
    public string condition;
    public int lockMask = -1;
    public Action alphaWasUpdated = () => { }, onWillBecomeVisible = () => { }, onBecameHidden = () => { };
    public OverlayManager manager;
    public bool isEnabled { get; set; } = true;
}
