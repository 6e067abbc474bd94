namespace Clv;

// Rendering to an intermediate texture, which is then drawn to the display.
public partial class GraphicsManager
{
    /// <summary>Layer of the quad that shows the texture on the display. Cameras that render to the texture leave it out.</summary>
    const int QuadLayer = 31, QuadMask = 1 << QuadLayer;
    const string CameraName = "_RenderCamera", CurtainName = "_Curtain";

    /// <summary>Draws the texture to the display. Null while the cameras render directly to the display.</summary>
    public static Camera renderCamera;
    public RenderTarget texture;
    public Node quadObject;
    public Camera quadCamera;
    List<Camera> cameras = [];

    /// <summary>Shared by all scenes, and resized instead of recreated.</summary>
    static readonly RenderTarget sharedTexture = new() { Name = "Picture", HalfFloats = true, Nearest = true };

    public RenderTarget GenerateRenderTexture()
    {
        sharedTexture.Width = Math.Max(1, screenWidth / pixelFactor);
        sharedTexture.Height = Math.Max(1, screenHeight / pixelFactor);
        // Large pixels must keep hard edges.
        sharedTexture.IsAntialiased = !pixelScaling;
        return sharedTexture;
    }

    public void InstallRenderTexture()
    {
        texture = GenerateRenderTexture();
        cameras = CollectCameras();
        foreach (var camera in cameras) Redirect(camera);
        CreateQuad();
        CreateQuadCamera();
        UpdateView();
        DebugManager.Log("Installed render texture", DebugMask.State);
    }

    void Redirect(Camera camera)
    {
        if (camera.target != null) return;
        camera.target = texture;
        camera.mask &= ~QuadMask;
    }

    void CreateQuad()
    {
        float aspect = screenWidth / (float)screenHeight;
        var mesh = new Mesh { Name = "Quad" };
        mesh.Positions.AddRange([new(-aspect, -1, 0), new(aspect, -1, 0), new(aspect, 1, 0), new(-aspect, 1, 0)]);
        mesh.Colours.AddRange(Enumerable.Repeat(Colour.White, 4));
        mesh.Uv.AddRange([new(0, 0, 0, 0), new(1, 0, 0, 0), new(1, 1, 0, 0), new(0, 1, 0, 0)]);
        mesh.AddPart(Primitive.Triangles, 2, 1, 0, 3, 2, 0);
        mesh.MarkChanged();
        quadObject = new Node("_RenderQuad") { layer = QuadLayer };
        quadObject.Add(new Renderer { mesh = mesh, material = new Material("Filter", "Post/Filter") { texture = texture } });
    }

    void CreateQuadCamera()
    {
        var cameraNode = new Node(CameraName) { Position = -Axis.Forward };
        renderCamera = quadCamera = (Camera)cameraNode.Add(new Camera { mask = QuadMask, order = 90, orthographic = true, size = 1, near = 0, far = 2 });
    }

    public void DeinstallRenderTexture()
    {
        if (texture == null) return;
        foreach (var camera in cameras)
        {
            if (camera.target != texture) continue;
            camera.target = null;
            camera.mask |= QuadMask;
        }
        // Immediately, because the cameras may render to the display again in this very frame.
        quadCamera.node.DestroyNow();
        quadObject.DestroyNow();
        texture = null;
        renderCamera = quadCamera = null;
        UpdateView();
        DebugManager.Log("Deinstalled render texture", DebugMask.State);
    }

    public void UpdateRenderTexture()
    {
        if (texture == null) return;
        DeinstallRenderTexture();
        InstallRenderTexture();
    }

    /// <summary>Returns the cameras already known, and all others that render to the display or to the texture, except the curtain and <see cref="renderCamera"/>.</summary>
    List<Camera> CollectCameras() => cameras.Where(c => c.Exists())
        .Union(Stage.FindAll<Camera>().Where(c => c.name is not (CameraName or CurtainName) && (c.target == null || c.target == texture))).ToList();

    /// <summary>Has to be called after a camera was created, so that it renders to the same target as the others.</summary>
    public static void UpdateCameras()
    {
        if (main.Exists()) main.InstallRenderTextureOnNewCameras();
    }

    public void InstallRenderTextureOnNewCameras()
    {
        if (!usingTexture || texture == null) return;
        cameras = CollectCameras();
        foreach (var camera in cameras) Redirect(camera);
    }
}
