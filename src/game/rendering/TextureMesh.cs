namespace Clv;

/// <summary>Shows a texture, or a part of it.</summary>
public class TextureMesh : Behaviour
{
    /// <summary>Size of one pixel, in the node's units.</summary>
    public static float u = 0.1f;

    public Texture texture;
    /// <summary>In pixels.</summary>
    public Vector2 offset;
    public Colour color = Colour.White;
    /// <summary>The part to show, as fractions of the texture. Empty: all of it.</summary>
    public Rect rect;
    /// <summary>In pixels. Negative: the size of the texture.</summary>
    public int width = -1, height = -1;
    Texture previousTexture;
    Renderer render;

    int Width => width < 0 ? texture.Width : width;
    int Height => height < 0 ? texture.Height : height;

    protected override void Create()
    {
        render = Get<Renderer>();
        Recalculate();
    }

    protected override void Update() => Recalculate();

    public void Recalculate()
    {
        if (texture == null) render.mesh = null;
        else if (texture != previousTexture) render.mesh = GenerateMesh();
        previousTexture = texture;
        if (texture == null || render.material is not { } material) return;
        material.Set("_Color", color);
        material.Set("_MainTex", texture);
        material.Set("_Dimensions", new Vector4(Width, Height, offset.X, offset.Y));
        material.Set("_Unit", u);
    }

    public Mesh GenerateMesh()
    {
        float w = u * Width, h = u * Height;
        var uvRect = rect == default ? new Rect(0, 0, 1, 1) : rect;
        var mesh = new Mesh { Name = texture.Name };
        mesh.Positions.AddRange([default, new(0, h, 0), new(w, h, 0), new(w, 0, 0)]);
        mesh.Uv.AddRange([new(uvRect.X, uvRect.Y, 0, 0), new(uvRect.X, uvRect.Top, 0, 0), new(uvRect.Right, uvRect.Top, 0, 0), new(uvRect.Right, uvRect.Y, 0, 0)]);
        mesh.Colours.AddRange(Enumerable.Repeat(Colour.White, 4));
        mesh.AddPart(Primitive.Quads, 0, 1, 2, 3);
        mesh.MarkChanged();
        return mesh;
    }
}
