using System.Numerics;

namespace Engine;

/// <summary>The sky of a scene, behind everything that its cameras see.</summary>
public class Sky : Renderer
{
    static readonly Mesh skyMesh = CreateMesh();

    public Colour horizon = new(0.16f, 0.17f, 0.30f), zenith = new(0.03f, 0.035f, 0.09f);
    /// <summary>How high the colour of the horizon reaches; 1 is the zenith.</summary>
    public float height = 0.45f;
    /// <summary>Brightness of the stars, 0 to 1.</summary>
    public float stars = 0.5f;

    public Sky()
    {
        mesh = skyMesh;
        neverCulled = true;
        // Drawn after solid objects, so that pixels that they cover cost no time.
        material = new Material("Sky", "Sky") { queue = 2900 };
        material.Set("_Width", 2.6f);
    }

    protected internal override void Prepare(Camera camera)
    {
        var sky = material;
        sky.Set("_Horizon", horizon);
        sky.Set("_Zenith", zenith);
        sky.Set("_Height", height);
        sky.Set("_Stars", stars);
    }

    /// <summary>Creates a quad that fills the view, and stars in the upper half of the sky's sphere.</summary>
    static Mesh CreateMesh()
    {
        const int Stars = 700;
        var mesh = new Mesh { Name = "Sky" };
        mesh.Positions.AddRange([new(-1, -1, 0), new(1, -1, 0), new(1, 1, 0), new(-1, 1, 0)]);
        mesh.Colours.AddRange(Enumerable.Repeat(Colour.White, 4));
        mesh.AddPart(Primitive.Quads, 0, 1, 2, 3);
        var random = new Random(7);
        for (int i = 0; i < Stars; i++)
        {
            // More stars near the horizon, where cameras look.
            float up = MathF.Pow(random.NextSingle(), 1.7f), angle = random.NextSingle() * MathF.Tau, radius = MathF.Sqrt(1 - up * up);
            mesh.Positions.Add(new Vector3(MathF.Cos(angle) * radius, up, MathF.Sin(angle) * radius));
            // Only a few stars are bright.
            mesh.Colours.Add(Colour.White.Faded(0.15f + 0.85f * MathF.Pow(random.NextSingle(), 4)));
        }
        mesh.AddPart(Primitive.Points, Enumerable.Range(4, Stars));
        return mesh;
    }
}
