/*
 * Places the lines partway between the shuttle and a given point, then in LateUpdate drops them
 * onto the ground, aligns them with its slope and fades them.
 */
namespace Clv;

/// <summary>Lines on the ground between the shuttle and the position that the stick points at.</summary>
public class DistilleryShuttleGamepadMarker : VexelBehavior
{
    const int WheelGroundMask = 1 << PlatformGround.groundLayer;

    public Node lines;
    public Renderer linesRenderer;
    public bool hidden = true;
    public float intensity = 1;

    protected override void Create() => linesRenderer = lines.GetInChildren<Renderer>();

    public void SetReference(Vector3 p, float v)
    {
        var shuttlePosition = DistilleryShuttle.main.node.Position;
        node.Position = shuttlePosition + (p - shuttlePosition) * Math.Clamp(v, 0, 1);
    }

    protected override void LateUpdate()
    {
        // This can only set the flag, so the lines stay hidden after the gamepad returns until
        // steering clears it.
        hidden |= !Gamepad.enabled;
        var normal = Axis.Up;
        // Starting above the node also finds ground slightly higher than it; without a hit,
        // position and upright normal remain.
        if (Physics.Raycast(node.Position + node.Up, -node.Up, out var hit, mask: WheelGroundMask))
        {
            node.Position = hit.Point;
            normal = hit.Normal;
        }
        var sideways = GeometryUtils.Orthogonal((DistilleryShuttle.main.node.Position - node.Position).Normalized(), normal);
        node.Rotation = Rotations.LookRotation(sideways, normal) ?? node.Rotation;
        // A full fade takes 1/5 = 0.2 seconds in, but 1/2 = 0.5 seconds out.
        intensity = Motion.MoveTowards(intensity, hidden ? 0 : 1, (hidden ? 2 : 5) * Clock.Delta);
        linesRenderer.enabled = intensity > 0;
        linesRenderer.material.Set("_Albedo", intensity);
    }
}
