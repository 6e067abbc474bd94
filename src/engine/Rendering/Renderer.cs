using System.Numerics;

namespace Engine;

/// <summary>Shows a mesh at its node.</summary>
public class Renderer : Component
{
    List<Material> materials = [];
    bool own;

    public Mesh mesh;
    /// <summary>Drawn even when its box is out of sight, for meshes that a shader places.</summary>
    public bool neverCulled;
    /// <summary>Laid over all that it draws.</summary>
    public Colour tint = Colour.White;

    /// <summary>On a canvas: what its groups leave of it, and the display pixels to which it is cut off.</summary>
    internal float groupAlpha = 1;
    public Rect? Clip { get; internal set; }
    /// <summary>The tint as it is drawn, faded by its groups.</summary>
    public Colour FinalTint => groupAlpha == 1 ? tint : tint.Faded(groupAlpha);

    Canvas canvas;
    int placement = -1, changes = -1;
    /// <summary>The canvas that it stands on: cameras leave it out.</summary>
    internal Canvas Canvas
    {
        get
        {
            if (placement == node.TransformVersion && changes == Engine.Canvas.ChangeCount) return canvas;
            placement = node.TransformVersion;
            changes = Engine.Canvas.ChangeCount;
            return canvas = Engine.Canvas.Of(node);
        }
    }

    /// <summary>Copies that only this renderer uses, made at the first look.</summary>
    public List<Material> Materials
    {
        get
        {
            if (!own) materials = materials.ConvertAll(m => m?.Copy());
            own = true;
            return materials;
        }
    }
    /// <summary>The first of its own copies.</summary>
    public Material material
    {
        get => Materials.Count > 0 ? materials[0] : null;
        set
        {
            materials = [value];
            own = value is not { IsAsset: true };
        }
    }
    /// <summary>The materials as they are, perhaps used by others too.</summary>
    public IReadOnlyList<Material> SharedMaterials => materials;
    public Material sharedMaterial
    {
        get => materials.Count > 0 ? materials[0] : null;
        set => SetSharedMaterials(value);
    }
    public void SetSharedMaterials(params IEnumerable<Material> shared)
    {
        materials = [.. shared];
        own = false;
    }

    MeshTriangles solid;
    internal virtual bool CanHide => !neverCulled && mesh != null;

    /// <summary>Whether it lies before the end of a line for whoever looks from its beginning.</summary>
    internal bool Hides(Vector3 end, Vector3 from)
    {
        // From there on mist, shine and shadows are laid over the picture.
        const int Clear = 2900;
        solid ??= new MeshTriangles();
        solid.Read(mesh, part => materials.ElementAtOrDefault(part) is null or { queue: < Clear });
        var eye = node.PointToLocal(from);
        return solid.Tree.Cast(eye, node.PointToLocal(end) - eye, out float share) >= 0 && share < 1;
    }

    /// <summary>Some camera drew it in the last frame.</summary>
    public bool IsVisible { get; internal set; }
    internal bool isSeen;
    /// <summary>It was told once that this cannot be drawn.</summary>
    internal bool isBroken;
    public virtual Bounds Bounds => (mesh?.bounds ?? default).Transformed(node.ToWorld);
    /// <summary>Just before a camera draws it: the last chance to make the mesh.</summary>
    protected internal virtual void Prepare(Camera camera) { }

    protected internal override void OnActivated() => Cameras.Add(this);
    protected internal override void OnDeactivated() => Cameras.Remove(this);
    protected internal override void OnCopied(Component original) => SetSharedMaterials(((Renderer)original).own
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
    /// <summary>Of a spot, in degrees from side to side.</summary>
    public float angle = 60;
    protected internal override void OnActivated() => Cameras.Add(this);
    protected internal override void OnDeactivated() => Cameras.Remove(this);
}

/// <summary>A picture shown on top of everything, in display pixels from the lower left.</summary>
public readonly record struct OverlayImage(Texture Texture, Rect Area, Colour Tint, Material Material = null);

/// <summary>Pictures for this frame only; call it from <see cref="Behaviour.DrawOnTop"/>.</summary>
public static class Immediate
{
    internal static readonly List<OverlayImage> images = [];
    public static void Draw(Texture texture, Rect place, Colour tint, Material material = null) => images.Add(new OverlayImage(texture, place, tint, material));
    /// <summary>A mesh, or one part of it, shown once, without a node, by all cameras that see the layer.</summary>
    public static void Draw(Mesh mesh, Matrix4x4 place, Material material, int layer = 0, int? part = null) => Cameras.DrawOnce(mesh, place, material, layer, part);
}
