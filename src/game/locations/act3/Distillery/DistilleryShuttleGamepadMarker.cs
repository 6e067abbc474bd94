namespace Clv;

/// <summary>Lines on the ground between the shuttle and the position that the stick points at.</summary>
public class DistilleryShuttleGamepadMarker : VexelBehavior
{
    const int WheelGround = 1 << PlatformGround.groundLayer;

    public Node lines;
    public Renderer linesRenderer;
    public bool hidden = true;
    public float intensity = 1;

    protected override void Create() => linesRenderer = lines.GetInChildren<Renderer>();

    public void SetReference(Vector3 p, float v)
    {
        var cart = DistilleryShuttle.main.node.Position;
        node.Position = cart + (p - cart) * Math.Clamp(v, 0, 1);
    }

    protected override void LateUpdate()
    {
        hidden |= !Gamepad.enabled;
        var normal = Axis.Up;
        if (Physics.Raycast(node.Position + node.Up, -node.Up, out var ground, mask: WheelGround))
        {
            node.Position = ground.Point;
            normal = ground.Normal;
        }
        var way = GeometryUtils.Orthogonal((DistilleryShuttle.main.node.Position - node.Position).Normalized(), normal);
        node.Rotation = Rotations.LookRotation(way, normal) ?? node.Rotation;
        intensity = Motion.MoveTowards(intensity, hidden ? 0 : 1, (hidden ? 2 : 5) * Clock.Delta);
        linesRenderer.enabled = intensity > 0;
        linesRenderer.material.Set("_Albedo", intensity);
    }
}
