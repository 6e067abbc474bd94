namespace Clv.UI.Modern;

/// <summary>Four corners that close in on something that can be chosen.</summary>
public class SelectableHint : Behaviour
{
    public static SelectableHint current;
    public static SelectableHint CreateInstance() => null;
    public static SelectableHint DropPlacement(Vector3 center, Vector2 size, float delay) => null;
    public static SelectableHint DropRectTransform(Rectangle reference, float delay) => null;
    public static SelectableHint DropCanvasRect(Rect rect, float delay) => null;
    public static SelectableHint DropViewportRect(Rect rect, float delay) => null;
    public static void ClearCurrentHint() { }
    public void SetCanvasPlacement(Vector3 center, Vector2 size) { }
    public void MatchRectTransform(Rectangle reference) { }
    public void MatchCanvasRect(Rect rect) { }
    public void MatchViewportRect(Rect rect) { }
    public void Focus(float delay) { }
    public void Action() { }
    public void Clear() { }
}
