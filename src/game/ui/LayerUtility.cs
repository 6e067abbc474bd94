namespace Clv.UI;

/// <summary>A canvas for each layer, drawn in a fixed order, and cameras for the meshes among them.</summary>
public static class LayerUtility
{
    public const string defaultCanvasResource = "LayerCanvas";
    /// <summary>What the scene's own interface lies on: notebook and radio, which have later cameras, cover it.</summary>
    const string sceneCamera = "_Canvas_Camera_IntraScene";
    public static readonly string[] labels = ["Tabs", "Overlay", "Widgets", "Ziruvodo", "Dialog", "Subtitles", "Windows", "MainMenu", "Popups", "Default"];

    static (string label, int order) Describe(int layer)
    {
        int index = Array.IndexOf(Layer.layers, layer);
        return index < 0 ? ("Default", labels.Length * 10 + 10) : (labels[index], index * 10 + 10);
    }

    /// <summary>The layer's canvas, made when first asked for. Content goes below its child "Region".</summary>
    public static Canvas GetLayerCanvas(int layer, string resourceName = null)
    {
        var (label, order) = Describe(layer);
        var canvas = GetCanvas("_Canvas_" + label, order, resourceName);
        if ((layer & Layer.IntraScene) != 0 && !canvas.camera.Exists()) LayOnScene(canvas);
        return canvas;
    }

    /// <summary>Draws the canvases of the scene's own interface, as soon as there are any.</summary>
    public static Camera sceneCanvasCamera { get; private set; }

    static void LayOnScene(Canvas canvas)
    {
        canvas.camera = sceneCanvasCamera = Stage.Find(sceneCamera)?.Get<Camera>() ?? (Camera)new Node(sceneCamera).Add(new Camera { mask = 0, clearMode = ClearMode.Nothing });
        canvas.camera.order = MathF.Max(canvas.camera.order, canvas.order);
        GraphicsManager.UpdateCameras();
    }

    internal static Canvas GetCanvas(string name, int order, string resourceName = null)
    {
        if (Stage.Find(name)?.Get<Canvas>() is { } known) return known;
        var node = Templates.Make(resourceName ?? defaultCanvasResource);
        node.name = name;
        var canvas = node.Get<Canvas>();
        canvas.order = order;
        return canvas;
    }

    public static Node InstantiateOnLayerCanvas(string template, int layer, string resourceName = null, string name = null)
    {
        var made = Templates.Make(template, GetLayerCanvas(layer, resourceName).node.Find("Region"));
        if (name != null) made.name = name;
        return made;
    }

    /// <summary>Draws the meshes of a layer, in a space 2 units high around the centre.</summary>
    public static Camera GetLayerCamera(int layer)
    {
        var (label, order) = Layer.layers.Contains(layer) ? Describe(layer) : ("UI_" + layer, layer);
        var camera = UIUtility.GetOrCreateCamera("_Camera_" + label, order);
        GraphicsManager.UpdateCameras();
        return camera;
    }
}
