namespace Clv.UI;

/// <summary>Creates and positions overlay elements of the Classic style.</summary>
static class OverlayPart_Classic
{
    const string group = "_Overlay_Classic";

    public static T Make<T>(string template, OverlayElement parent) where T : class
    {
        var made = Templates.Make(template, Stage.Find("/" + group) ?? new Node(group) { layer = ScreenManager.layer });
        made.name = parent.name + "_Classic";
        return made.Get<T>();
    }

    public static Vector3 Place(Vector2 point, float depth) => new(OverlayUtility.ToViewportPoint(point), depth);
}
