namespace Clv.UI.Modern;

/// <summary>Functions of a window for the content inside it.</summary>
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
    /// <summary>Returns the size that the content needs in a container of the given size.</summary>
    Vector2 GetContainedSize(Vector2 containerSize);
}

/// <summary>Content that is notified about its window.</summary>
public interface IWindowListener
{
    void OnLayoutChanged();
    void OnWillBecomeVisible();
    void OnBecameHidden();
}
