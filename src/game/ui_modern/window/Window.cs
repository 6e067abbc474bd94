namespace Clv.UI.Modern;

/// <summary>The frame of every window: a panel with a soft glow that places itself, eases and fades.</summary>
public class Window : Graphic, IWindowContainer
{
    public WindowLayout layout = new();
    public bool animateLayout, useGlow = true, useBackgroundFill, useFullscreenRaycast;
    public float blackout, animationSmoothing = 0.1f;
    public Action onLayoutChanged = () => { }, onWillBecomeVisible = () => { }, onBecameHidden = () => { }, onDestroy = () => { };
    public Rect panelRect;
    public Vector2 panelSize, panelPosition, finalOffset;
    public bool animateLayoutChange;

    public virtual bool isVisible => false;
    public virtual bool isPanelVisible => false;
    public virtual bool isAnimating => false;
    public virtual bool isBusyFading => false;
    public virtual void Open(bool animate) => SetVisibleState(true, false, animate);
    public virtual void Close(bool animate) => SetVisibleState(false, false, animate);
    public virtual void CloseAndRemove(Action onDestroy, bool animate) { }
    public virtual void SetVisibleState(bool state, bool panelOnly, bool animate) { }
    public virtual void ToggleVisibleState(bool panelOnly, bool animate) { }
    public virtual Rect GetAvailableSpace() => default;
    public virtual Rect GetContainerRect() => default;
    public virtual Rect GetContainerRect(Vector2 contentSize) => default;
    public virtual void ForceLayoutUpdate(bool animate) { }
    public virtual void BindWindowContent(IWindowContent content) { }

    public static float GetPadding() => 64;
    public static Vector4 GetSafeAreaPadding(WindowLayout layout) => new(GetPadding());
}
