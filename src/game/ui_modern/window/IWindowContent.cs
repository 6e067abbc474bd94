namespace Clv.UI.Modern;

/// <summary>What content may ask of the window around it.</summary>
public interface IWindowContainer
{
    bool isVisible { get; }
    bool isPanelVisible { get; }
    bool isAnimating { get; }
    bool isBusyFading { get; }
    void Open(bool animate);
    void Close(bool animate);
    void CloseAndRemove(Action onDestroy, bool animate);
    void SetVisibleState(bool state, bool panelOnly, bool animate);
    void ToggleVisibleState(bool panelOnly, bool animate);
    Rect GetAvailableSpace();
    Rect GetContainerRect();
    Rect GetContainerRect(Vector2 contentSize);
    void ForceLayoutUpdate(bool animate);
    void BindWindowContent(IWindowContent content);
}

public interface IWindowContent
{
    void BindWindowContainer(IWindowContainer container);
    /// <summary>The size that the content wants inside a container of that size.</summary>
    Vector2 GetContainedSize(Vector2 containerSize);
}

/// <summary>Content that wants to be told.</summary>
public interface IWindowListener
{
    void OnLayoutChanged();
    void OnWillBecomeVisible();
    void OnBecameHidden();
}
