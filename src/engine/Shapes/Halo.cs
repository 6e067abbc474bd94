using System.Numerics;

namespace Engine.Shapes;

/// <summary>A round, soft patch around its origin: the air about a lamp, or, lying down, a pool of light or a shadow.</summary>
public sealed class Halo : Shape
{
    public Vector2 size = Vector2.One;
    /// <summary>1 fills the corners of its size, too: the shadow of a sheet.</summary>
    public float square;
    const int Sides = 24;

    protected internal override void Build(MeshBuilder to) =>
        to.Fade(Vector3.Zero, Array.ConvertAll(Round(Sides), p =>
        {
            float corner = 1 + square * (1 / MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Z)) - 1);
            return new Vector3(p.X * size.X, p.Z * size.Y, 0) * corner / 2;
        }));
}
