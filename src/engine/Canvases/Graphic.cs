using System.Numerics;

namespace Engine;

/// <summary>A renderer on a canvas. Override <see cref="BuildMesh"/> to draw something other than a rectangle.</summary>
public class Graphic : Renderer
{
    static readonly Material defaultMaterial = new("Graphic", "Picture") { queue = 3000 };

    Colour drawnColour;
    Rect drawnRect;
    bool isDirty = true;

    public Colour colour = Colour.White;
    public bool hitByPointer = true;
    /// <summary>Left, bottom, right, top. Negative values make the hit area larger than the rectangle.</summary>
    public Vector4 hitMargin;
    /// <summary>Set if nothing of it would be visible, so that it is not drawn.</summary>
    public bool IsOutOfView { get; set; }
    public Rectangle Rectangle => Get<Rectangle>();

    public Graphic()
    {
        mesh = new Mesh { Name = "Graphic" };
        SetSharedMaterials(defaultMaterial);
    }

    /// <summary>Calls <see cref="BuildMesh"/> again before the next draw.</summary>
    public void Redraw() => isDirty = true;

    /// <summary>Builds the mesh, which is empty at first. By default, fills the rectangle with the colour.</summary>
    protected virtual void BuildMesh(Mesh mesh)
    {
        var r = Rectangle?.Rect ?? default;
        mesh.Positions.AddRange([new(r.X, r.Y, 0), new(r.X, r.Top, 0), new(r.Right, r.Top, 0), new(r.Right, r.Y, 0)]);
        mesh.Uv.AddRange([new(0, 0, 0, 0), new(0, 1, 0, 0), new(1, 1, 0, 0), new(1, 0, 0, 0)]);
        for (int i = 0; i < 4; i++) mesh.Colours.Add(colour);
        mesh.AddPart(Primitive.Quads, 0, 1, 2, 3);
    }

    void UpdateMesh()
    {
        var rect = Rectangle?.Rect ?? default;
        if (!isDirty && rect == drawnRect && colour == drawnColour) return;
        (isDirty, drawnRect, drawnColour) = (false, rect, colour);
        mesh.Clear();
        BuildMesh(mesh);
        mesh.MarkChanged();
    }

    public override Bounds Bounds
    {
        get
        {
            UpdateMesh();
            return base.Bounds;
        }
    }

    protected internal override void Prepare(Camera camera) => UpdateMesh();
}

/// <summary>A plain or textured rectangle, optionally with rounded corners.</summary>
public class Image : Graphic
{
    /// <summary>Straight segments in each rounded corner.</summary>
    const int CornerSegments = 8;
    Texture currentTexture;
    float currentRadius;

    public Texture texture
    {
        get => currentTexture;
        set
        {
            if (currentTexture == value) return;
            currentTexture = value;
            material.texture = value;
        }
    }

    /// <summary>Radius of the corners, in canvas units.</summary>
    public float cornerRadius
    {
        get => currentRadius;
        set
        {
            if (currentRadius != value) Redraw();
            currentRadius = value;
        }
    }

    protected override void BuildMesh(Mesh mesh)
    {
        var r = Rectangle?.Rect ?? default;
        float radius = MathF.Min(currentRadius, MathF.Min(r.Width, r.Height) / 2);
        if (radius <= 0)
        {
            base.BuildMesh(mesh);
            return;
        }
        Span<Vector2> centres = [new(r.Right - radius, r.Top - radius), new(r.X + radius, r.Top - radius), new(r.X + radius, r.Y + radius), new(r.Right - radius, r.Y + radius)];
        Add(r.Centre);
        for (int i = 0; i < 4; i++)
            for (int step = 0; step <= CornerSegments; step++)
            {
                float angle = (i + step / (float)CornerSegments) * MathF.PI / 2;
                Add(centres[i] + radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle)));
            }
        var part = mesh.AddPart(Primitive.Triangles);
        int outlineCount = mesh.Positions.Count - 1;
        for (int i = 0; i < outlineCount; i++) part.Indices.AddRange([0, 1 + (i + 1) % outlineCount, 1 + i]);

        void Add(Vector2 p)
        {
            mesh.Positions.Add(new Vector3(p, 0));
            mesh.Uv.Add(new Vector4((p - r.Min) / r.Size, 0, 0));
            mesh.Colours.Add(colour);
        }
    }
}

/// <summary>An invisible area that the pointer can hit.</summary>
public class HitArea : Graphic
{
    protected override void BuildMesh(Mesh mesh) { }
}
