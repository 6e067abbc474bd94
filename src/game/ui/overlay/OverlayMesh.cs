namespace Clv.UI;

/// <summary>A small model that acts as a button.</summary>
public class OverlayMesh : OverlayElement
{
    public bool interactable;
    public Action actionHandlers = () => { };
    public virtual void InvokeActionHandlers() { }
    public virtual void UpdateGeometry() { }
}
