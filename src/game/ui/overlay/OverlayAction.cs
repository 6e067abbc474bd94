namespace Clv.UI;

/// <summary>A button with one symbol.</summary>
public class OverlayAction : OverlayElement
{
    public string symbolName;
    public Action actionHandlers = () => { };
    public void Show() { }
    public void Hide() { }
    public virtual void InvokeActionHandlers() { }
}
