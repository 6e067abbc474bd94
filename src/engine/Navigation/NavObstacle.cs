using System.Numerics;

namespace Engine;

/// <summary>Cuts a hole into the navigation mesh while it is active: its own size, enlarged by the radius of an agent.</summary>
public class NavObstacle : Component
{
    const float AgentRadius = 0.3f;
    const float AgentHeight = 1.8f;
    /// <summary>Corners of the hole that a round obstacle cuts.</summary>
    const int Sides = 8;

    public Vector3 centre;
    public Vector3 size = Vector3.One;
    /// <summary>A cylinder instead of a box. Its radius is half of the size's x.</summary>
    public bool round;

    protected internal override void OnActivated() => Navigation.Add(this);
    protected internal override void OnDeactivated() => Navigation.Remove(this);

    internal Bounds Bounds => new Bounds(centre, size).Transformed(node.ToWorld);

    /// <summary>Whether it is in the way of an agent that stands at this height.</summary>
    internal bool Blocks(float height)
    {
        var box = Bounds;
        return height < box.Max.Y - 0.05f && height > box.Min.Y - AgentHeight;
    }

    /// <summary>Returns the outline of the hole as seen from above, counterclockwise.</summary>
    internal Vector2[] GetHole()
    {
        var worldCentre = NavGraph.Flatten(node.PointToWorld(centre));
        Vector2 right = NavGraph.Flatten(node.VectorToWorld(Axis.Right)), forward = NavGraph.Flatten(node.VectorToWorld(Axis.Forward));
        float halfWidth = size.X / 2 * right.Length() + AgentRadius, halfDepth = size.Z / 2 * forward.Length() + AgentRadius;
        right = right.Normalized();
        forward = new Vector2(-right.Y, right.X);
        if (!round)
            return [worldCentre - right * halfWidth - forward * halfDepth, worldCentre + right * halfWidth - forward * halfDepth,
                worldCentre + right * halfWidth + forward * halfDepth, worldCentre - right * halfWidth + forward * halfDepth];
        var hole = new Vector2[Sides];
        for (int i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Sides);
            hole[i] = worldCentre + (right * cos + forward * sin) * halfWidth / MathF.Cos(MathF.PI / Sides);
        }
        return hole;
    }
}
