namespace Clv.UI;

/// <summary>A canvas for each layer, drawn in a fixed order, and the cameras that some of them are drawn by.</summary>
public static class LayerUtility
{
    public const string defaultCanvasResource = "LayerCanvas";
    public const string defaultCameraResource = "LayerCamera";
    public static readonly string[] labels = ["Tabs", "Overlay", "Widgets", "Ziruvodo", "Dialog", "Subtitles", "Windows", "MainMenu", "Popups", "Default"];

    /// <summary>The layer's canvas, made when first asked for. Content goes below its child "Region".</summary>
    public static Canvas GetLayerCanvas(int layer, string resourceName = null) => null;
    public static Node InstantiateOnLayerCanvas(string template, int layer, string resourceName = null, string name = null) => null;
    /// <summary>Draws the meshes of a layer, in a space 2 units high around the centre.</summary>
    public static Camera GetLayerCamera(int layer) => null;
}
