using System.Numerics;

namespace Engine.Shapes;

/// <summary>A round patch that fades towards its edge: the glow around a lamp, or, lying flat, a pool of light or a shadow.</summary>
public sealed class Halo : Shape
{
    public Vector2 size = Vector2.One;
    /// <summary>0 is round. 1 also fills the corners, as for the shadow of a sheet of paper.</summary>
    public float square;
    const int Sides = 24;

    protected internal override void Build(MeshBuilder builder) =>
        builder.AddFadingFace(Vector3.Zero, Array.ConvertAll(CreateCircle(Sides), p =>
        {
            float corner = 1 + square * (1 / MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Z)) - 1);
            return new Vector3(p.X * size.X, p.Z * size.Y, 0) * corner / 2;
        }));
}
