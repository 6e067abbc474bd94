using System.Numerics;

namespace Engine.Shapes;

/// <summary>A round, soft patch around its origin: the air about a lamp, or, lying down, a pool of light or a shadow.</summary>
public sealed class Halo : Shape
{
    public Vector2 size = Vector2.One;
    const int Sides = 24;

    protected internal override void Build(Modeller to) =>
        to.Fade(Vector3.Zero, Array.ConvertAll(Round(Sides), p => new Vector3(p.X * size.X / 2, p.Z * size.Y / 2, 0)));
}
