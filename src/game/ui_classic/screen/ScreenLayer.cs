namespace Clv;

/// <summary>
/// Added to a scene's camera. A second camera above it shows the Classic interface,
/// in a space in which the whole screen measures one by one.
/// </summary>
public class ScreenLayer : VexelBehavior
{
    const float OrderOffset = 0.1f;

    /// <summary>The layer of the main camera or, if it has none, of another one.</summary>
    public static ScreenLayer main;
    /// <summary>The layer whose camera is being rendered, or was rendered last.</summary>
    public static ScreenLayer current;

    public Camera screenCamera;

    protected override void Create()
    {
        // In front of all depths from -1 to 1, so that these are drawn in their order.
        var cameraNode = new Node("_Screen_" + name) { LocalPosition = new Vector3(0.5f, 0.5f, -1), layer = ScreenManager.layer };
        screenCamera = (Camera)cameraNode.Add(new Camera
        {
            mask = 1 << ScreenManager.layer, clearMode = ClearMode.Depth, background = Colour.Black,
            orthographic = true, size = 0.5f, near = 0, far = 2, aspect = 1, order = myCamera.order + OrderOffset,
        });
        myCamera.mask &= ~(1 << ScreenManager.layer);
        BecomeMainIfSuitable(true);
    }

    void BecomeMainIfSuitable(bool allowAsFallback)
    {
        if (myCamera == Camera.Main || allowAsFallback && !main.Exists()) main = this;
    }

    protected override void OnEnabled()
    {
        if (screenCamera.Exists() && myCamera.enabled) screenCamera.enabled = true;
        BecomeMainIfSuitable(false);
    }

    protected override void OnDisabled()
    {
        if (screenCamera.Exists()) screenCamera.enabled = false;
    }

    protected override void LateUpdate()
    {
        if (screenCamera.Exists()) screenCamera.enabled = myCamera.enabled;
        BecomeMainIfSuitable(true);
    }

    protected override void BeforeCull()
    {
        current = this;
        // Text is aligned to the pixels of the rendered image, which may be larger than those of the display.
        Material.Global.Set("_ScreenView", new Vector4(View.width, View.height, 1f / View.width, 1f / View.height));
        if (screenCamera.Exists()) UpdateElements(true);
    }

    /// <summary>Returns the highest order of the cameras that the Classic interface has to cover: the layer's own camera, that of the scene's canvases, and those that draw to a narrower part of the window.</summary>
    float GetCoveredOrder()
    {
        float order = myCamera.order;
        if (LayerUtility.SceneCanvasCamera.Exists()) order = MathF.Max(order, LayerUtility.SceneCanvasCamera.order);
        foreach (var camera in Camera.All)
            if (camera.target == null && camera.viewport.Width < 1) order = MathF.Max(order, camera.order);
        return order;
    }

    public void UpdateElements(bool render)
    {
        screenCamera.order = (this == main ? GetCoveredOrder() : myCamera.order) + OrderOffset;
        foreach (var element in ScreenElement.all)
            if ((screenCamera.mask & 1 << element.node.layer) != 0) element.UpdateLayer(this, render);
    }
}
