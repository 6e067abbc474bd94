namespace Clv.UI;

/// <summary>Creates a canvas for each layer, in a fixed drawing order, and cameras for the meshes between them.</summary>
public static class LayerUtility
{
    public const string defaultCanvasResource = "LayerCanvas";
    /// <summary>Name of the camera that draws the scene's own interface. Inventory and radio have later cameras and cover it.</summary>
    const string SceneCanvasCameraName = "_Canvas_Camera_IntraScene";
    public static readonly string[] labels = ["Tabs", "Overlay", "Widgets", "Ziruvodo", "Dialog", "Subtitles", "Windows", "MainMenu", "Popups", "Default"];

    static (string label, int order) GetLabelAndOrder(int layer)
    {
        int index = Array.IndexOf(Layer.layers, layer);
        return index < 0 ? ("Default", labels.Length * 10 + 10) : (labels[index], index * 10 + 10);
    }

    /// <summary>Returns the canvas of a layer, and creates it on the first call. Content belongs below its child "Region".</summary>
    public static Canvas GetLayerCanvas(int layer, string resourceName = null)
    {
        var (label, order) = GetLabelAndOrder(layer);
        var canvas = GetCanvas("_Canvas_" + label, order, resourceName);
        if ((layer & Layer.IntraScene) != 0 && !canvas.camera.Exists()) AssignSceneCanvasCamera(canvas);
        return canvas;
    }

    /// <summary>Camera that draws the canvases of the scene's own interface.</summary>
    public static Camera SceneCanvasCamera { get; private set; }

    static void AssignSceneCanvasCamera(Canvas canvas)
    {
        canvas.camera = SceneCanvasCamera = Stage.Find(SceneCanvasCameraName)?.Get<Camera>() ?? (Camera)new Node(SceneCanvasCameraName).Add(new Camera { mask = 0, clearMode = ClearMode.Nothing });
        canvas.camera.order = MathF.Max(canvas.camera.order, canvas.order);
        GraphicsManager.UpdateCameras();
    }

    internal static Canvas GetCanvas(string name, int order, string resourceName = null)
    {
        if (Stage.Find(name)?.Get<Canvas>() is { } existing) return existing;
        var node = Templates.Create(resourceName ?? defaultCanvasResource);
        node.name = name;
        var canvas = node.Get<Canvas>();
        canvas.order = order;
        return canvas;
    }

    public static Node InstantiateOnLayerCanvas(string template, int layer, string resourceName = null, string name = null)
    {
        var instance = Templates.Create(template, GetLayerCanvas(layer, resourceName).node.Find("Region"));
        if (name != null) instance.name = name;
        return instance;
    }

    /// <summary>Returns the camera that draws the 3D objects of the interface in the order of a layer. Its view is 2 units high and centred on the origin.</summary>
    public static Camera GetLayerCamera(int layer)
    {
        var (label, order) = Layer.layers.Contains(layer) ? GetLabelAndOrder(layer) : ("UI_" + layer, layer);
        var camera = UIUtility.GetOrCreateCamera("_Camera_" + label, order);
        GraphicsManager.UpdateCameras();
        return camera;
    }
}
