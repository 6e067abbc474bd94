namespace Clv;

/// <summary>Techniques for drawing shadow volumes. They differ in their materials.</summary>
public enum ShadowVolumeBackend { StencilBuffer, StencilBufferNoTwoSided, AlphaChannel, AlphaChannelNoBlendOp }

/// <summary>Selects the materials of a hard shadow for each <see cref="ShadowVolumeBackend"/>.</summary>
public abstract class ShadowVolumeMaterials : VexelBehavior
{
    public Material stencilBackFrontAlways, stencilFrontBack, stencilBackAlways, stencilFrontAlways, stencilFront, stencilBack;
    public Material alphaBackAlways, alphaFrontAlways, alphaFront, alphaBack, alphaFrontAlwaysNoBlendOp, alphaBackNoBlendOp;
    /// <summary>Whether the camera stays outside the shadow volume, so that half of the materials are enough.</summary>
    public bool isSimple;

    public Material[] GetMaterials(ShadowVolumeBackend backend) => (backend, isSimple) switch
    {
        (ShadowVolumeBackend.StencilBuffer, true) => [stencilFrontBack],
        (ShadowVolumeBackend.StencilBuffer, false) => [stencilBackFrontAlways, stencilFrontBack],
        (ShadowVolumeBackend.StencilBufferNoTwoSided, true) => [stencilFront, stencilBack],
        (ShadowVolumeBackend.StencilBufferNoTwoSided, false) => [stencilBackAlways, stencilFrontAlways, stencilFront, stencilBack],
        (ShadowVolumeBackend.AlphaChannel, true) => [alphaFront, alphaBack],
        (ShadowVolumeBackend.AlphaChannel, false) => [alphaBackAlways, alphaFrontAlways, alphaFront, alphaBack],
        (_, true) => [alphaFront, alphaBackNoBlendOp],
        _ => [alphaBackAlways, alphaFrontAlwaysNoBlendOp, alphaFront, alphaBackNoBlendOp],
    };
}

/// <summary>Defines where hard shadows fall: away from the light, at the height of this node.</summary>
public class ShadowVolumeRenderer : VexelBehavior
{
    [Singleton] public static ShadowVolumeRenderer Main;

    public ShadowVolumeBackend backend;
    public Node sun;

    protected override void Update()
    {
        Material.Global.Set("_ShadowDirection", new Vector4(sun.Forward, 0));
        Material.Global.Set("_ShadowLevel", node.Position.Y);
    }

    protected override void OnDestroyed()
    {
        if (Main != this) return;
        Material.Global.Remove("_ShadowDirection");
        Material.Global.Remove("_ShadowLevel");
    }
}

/// <summary>Draws the hard shadow of a mesh.</summary>
public class ShadowVolume : ShadowVolumeMaterials
{
    public Mesh shadowMesh;
    public int layer;

    protected override void LateUpdate()
    {
        if (ShadowVolumeRenderer.Main is { IsActiveAndEnabled: true } shadowRenderer) Immediate.Draw(shadowMesh ?? myRenderer.mesh, node.ToWorld, GetMaterials(shadowRenderer.backend)[0], layer, 0);
    }
}

/// <summary>Keeps the materials of a character's shadow in line with the current <see cref="ShadowVolumeRenderer.backend"/>.</summary>
public class SkinnedShadowVolume : ShadowVolumeMaterials
{
    public ShadowVolumeBackend backend;
    public bool updateMaterials;

    public bool IsSimple
    {
        get => isSimple;
        set
        {
            updateMaterials |= isSimple != value;
            isSimple = value;
        }
    }

    public bool IsSetupCorrectly => myRenderer.SharedMaterials.Count > 0 && !myRenderer.SharedMaterials.Contains(null);

    protected override void Start() => updateMaterials |= !IsSetupCorrectly;
    protected override void Update() => SetShadowMaterials();

    public void SetShadowMaterials()
    {
        if (ShadowVolumeRenderer.Main is not { } shadowRenderer || shadowRenderer.backend == backend && !updateMaterials) return;
        backend = shadowRenderer.backend;
        updateMaterials = false;
        myRenderer.SetSharedMaterials(GetMaterials(backend));
    }
}

/// <summary>Replaces a <see cref="ShadowVolume"/> with a node of its own, whose materials no longer change.</summary>
public class ShadowComponentToGO : VexelBehavior
{
    protected override void Start()
    {
        if (ShadowVolumeRenderer.Main is not { } shadowRenderer) return;
        var volume = Get<ShadowVolume>();
        var shadow = new Node("Shadow", node) { layer = volume.layer }.Add<Renderer>();
        shadow.mesh = volume.shadowMesh ?? myRenderer.mesh;
        shadow.SetSharedMaterials(volume.GetMaterials(shadowRenderer.backend));
        volume.enabled = false;
    }
}
