/*
 * Creates overlay elements from templates under one shared group node, which is made when the
 * lookup finds none, and converts layout points to node positions at a given depth.
 */
namespace Clv.UI;

/// <summary>Creates and positions overlay elements of the Classic style.</summary>
static class OverlayUtility_Classic
{
    const string GroupName = "_Overlay_Classic";

    public static T Create<T>(string template, OverlayElement parent) where T : class
    {
        var element = Templates.Create(template, Stage.Find("/" + GroupName) ?? new Node(GroupName) { layer = ScreenManager.layer });
        element.name = parent.name + "_Classic";
        return element.Get<T>();
    }

    public static Vector3 ToNodePosition(Vector2 point, float depth) => new(OverlayUtility.ToViewportPoint(point), depth);
}
