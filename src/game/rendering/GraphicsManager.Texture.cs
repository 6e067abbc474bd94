namespace Clv;

// The picture between the cameras and the display.
public partial class GraphicsManager
{
    /// <summary>Only the camera that shows the picture sees this layer.</summary>
    const int QuadLayer = 31, QuadMask = 1 << QuadLayer;
    const string CameraName = "_RenderCamera", CurtainName = "_Curtain";

    /// <summary>Shows the picture on the display; none while the cameras draw there themselves.</summary>
    public static Camera renderCamera;
    public RenderTarget texture;
    public Node quadObject;
    public Camera quadCamera;
    List<Camera> cameras = [];

    /// <summary>One for all scenes: it takes another size instead of being made anew.</summary>
    static readonly RenderTarget picture = new() { name = "Picture", halfFloats = true, nearest = true };

    public RenderTarget GenerateRenderTexture()
    {
        picture.width = Math.Max(1, screenWidth / pixelFactor);
        picture.height = Math.Max(1, screenHeight / pixelFactor);
        // Large pixels are meant to have edges.
        picture.antialiased = !pixelScaling;
        return picture;
    }

    public void InstallRenderTexture()
    {
        texture = GenerateRenderTexture();
        cameras = CollectCameras();
        foreach (var camera in cameras) Redirect(camera);
        MakeQuad();
        MakeQuadCamera();
        UpdateView();
        DebugManager.Log("Installed render texture", DebugMask.State);
    }

    void Redirect(Camera camera)
    {
        if (camera.target != null) return;
        camera.target = texture;
        camera.mask &= ~QuadMask;
    }

    void MakeQuad()
    {
        float aspect = screenWidth / (float)screenHeight;
        var mesh = new Mesh { name = "Quad" };
        mesh.positions.AddRange([new(-aspect, -1, 0), new(aspect, -1, 0), new(aspect, 1, 0), new(-aspect, 1, 0)]);
        mesh.colours.AddRange(Enumerable.Repeat(Colour.White, 4));
        mesh.uv.AddRange([new(0, 0, 0, 0), new(1, 0, 0, 0), new(1, 1, 0, 0), new(0, 1, 0, 0)]);
        mesh.AddPart(Primitive.Triangles, 2, 1, 0, 3, 2, 0);
        mesh.MarkChanged();
        quadObject = new Node("_RenderQuad") { layer = QuadLayer };
        quadObject.Add(new Renderer { mesh = mesh, material = new Material("Filter", "Post/Filter") { texture = texture } });
    }

    void MakeQuadCamera()
    {
        var place = new Node(CameraName) { Position = -Axis.Forward };
        renderCamera = quadCamera = (Camera)place.Add(new Camera { mask = QuadMask, order = 90, orthographic = true, size = 1, near = 0, far = 2 });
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
        // At once: in this very frame the cameras may draw to the display again.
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

    /// <summary>Those known already, then all others that draw to the display or into the picture.</summary>
    List<Camera> CollectCameras() => cameras.Where(c => c.Exists())
        .Union(Stage.All<Camera>().Where(c => c.name is not (CameraName or CurtainName) && (c.target == null || c.target == texture))).ToList();

    /// <summary>Whoever makes a camera calls this, so that it draws where the others do.</summary>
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
