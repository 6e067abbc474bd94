using System.Numerics;

namespace Engine;

/// <summary>Draws a mesh at its node.</summary>
public class Renderer : Component
{
    List<Material> materials = [];
    bool ownsMaterials;

    public Mesh mesh;
    /// <summary>Draws the mesh even if its bounds are out of view, for example because a shader moves it.</summary>
    public bool neverCulled;
    /// <summary>Multiplied with all colours of the mesh.</summary>
    public Colour tint = Colour.White;

    /// <summary>On a canvas, the opacity that its groups leave, 0 to 1.</summary>
    internal float groupAlpha = 1;
    /// <summary>On a canvas, the area in pixels to which the renderer is clipped.</summary>
    public Rect? Clip { get; internal set; }
    /// <summary>The tint, faded by the groups of its canvas.</summary>
    public Colour FinalTint => groupAlpha == 1 ? tint : tint.Faded(groupAlpha);

    Canvas canvas;
    int canvasTransformVersion = -1, canvasChangeCount = -1;
    /// <summary>The canvas that it belongs to, or null. Cameras do not draw the renderers of canvases themselves.</summary>
    internal Canvas Canvas
    {
        get
        {
            if (canvasTransformVersion == node.TransformVersion && canvasChangeCount == Engine.Canvas.ChangeCount) return canvas;
            canvasTransformVersion = node.TransformVersion;
            canvasChangeCount = Engine.Canvas.ChangeCount;
            return canvas = Engine.Canvas.Find(node);
        }
    }

    /// <summary>The materials, for changes. Shared ones are copied on first access.</summary>
    public List<Material> Materials
    {
        get
        {
            if (!ownsMaterials) materials = materials.ConvertAll(m => m?.Copy());
            ownsMaterials = true;
            return materials;
        }
    }
    /// <summary>The first of the <see cref="Materials"/>. Setting it replaces all of them.</summary>
    public Material material
    {
        get => Materials.Count > 0 ? materials[0] : null;
        set
        {
            materials = [value];
            ownsMaterials = value is not { IsAsset: true };
        }
    }
    /// <summary>The materials as they are. Other renderers may use them, too.</summary>
    public IReadOnlyList<Material> SharedMaterials => materials;
    public Material sharedMaterial
    {
        get => materials.Count > 0 ? materials[0] : null;
        set => SetSharedMaterials(value);
    }
    public void SetSharedMaterials(params IEnumerable<Material> shared)
    {
        materials = [.. shared];
        ownsMaterials = false;
    }

    MeshTriangles occluder;
    internal virtual bool CanOcclude => !neverCulled && mesh != null;

    /// <summary>Whether the mesh hides <paramref name="target"/> from a viewer at <paramref name="viewpoint"/>.</summary>
    internal bool Occludes(Vector3 target, Vector3 viewpoint)
    {
        // Materials from this queue on do not count as hiding anything, such as mist, glow and shadows.
        const int FirstOverlayQueue = 2900;
        occluder ??= new MeshTriangles();
        occluder.Update(mesh, part => materials.ElementAtOrDefault(part) is null or { queue: < FirstOverlayQueue });
        var start = node.PointToLocal(viewpoint);
        return occluder.Bvh.Cast(start, node.PointToLocal(target) - start, out float fraction) >= 0 && fraction < 1;
    }

    /// <summary>Whether a camera drew it in the last frame.</summary>
    public bool IsVisible { get; internal set; }
    internal bool isDrawn;
    /// <summary>Whether an error about its bounds has been logged, so that it is not repeated.</summary>
    internal bool hasLoggedError;
    public virtual Bounds Bounds => (mesh?.Bounds ?? default).Transformed(node.ToWorld);
    /// <summary>Called just before a camera draws it: the last opportunity to build the mesh.</summary>
    protected internal virtual void Prepare(Camera camera) { }

    protected internal override void OnActivated() => Cameras.Add(this);
    protected internal override void OnDeactivated() => Cameras.Remove(this);
    protected internal override void OnCopied(Component original) => SetSharedMaterials(((Renderer)original).ownsMaterials
        ? ((Renderer)original).materials.ConvertAll(m => m?.Copy())
        : ((Renderer)original).materials);
}

public enum LightKind { Sun, Point, Spot }

public class Light : Component
{
    public LightKind kind = LightKind.Point;
    public Colour colour = Colour.White;
    public float intensity = 1;
    public float range = 10;
    /// <summary>Full angle of a spotlight, in degrees.</summary>
    public float angle = 60;
    protected internal override void OnActivated() => Cameras.Add(this);
    protected internal override void OnDeactivated() => Cameras.Remove(this);
}

/// <summary>An image that is drawn on top of everything, in display pixels from the lower left corner.</summary>
public readonly record struct OverlayImage(Texture Texture, Rect Area, Colour Tint, Material Material = null);

/// <summary>Draws images and meshes for this frame only. Images have to be drawn from <see cref="Behaviour.DrawOnTop"/>.</summary>
public static class Immediate
{
    internal static readonly List<OverlayImage> images = [];
    public static void Draw(Texture texture, Rect area, Colour tint, Material material = null) => images.Add(new OverlayImage(texture, area, tint, material));
    /// <summary>Draws a mesh, or one part of it, without a node, in all cameras that show the layer.</summary>
    public static void Draw(Mesh mesh, Matrix4x4 transform, Material material, int layer = 0, int? part = null) => Cameras.DrawOnce(mesh, transform, material, layer, part);
}
