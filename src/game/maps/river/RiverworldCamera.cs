namespace Clv;

/// <summary>Follows the boat, and turns slowly towards its destination or, without one, the current feature.</summary>
public class RiverworldCamera : VexelBehavior
{
    [Singleton] public static RiverworldCamera main;

    /// <summary>Node that controls the camera's pitch.</summary>
    public Node elevation;
    /// <summary>Downward pitch in degrees: x for views along the boat, y for views across it.</summary>
    public Vector2 elevationRange;
    /// <summary>In degrees per second.</summary>
    public float rotationSpeed = 6;
    public float rotationSmoothing = 4;
    public float wobbleSpeed, wobbleAmplitude;
    public float targetRotation, rotationVelocity;
    double start;

    protected override void Start() => start = Clock.Time;

    public void OnMapLoaded()
    {
        if (!RiverworldManager.main.stop.Exists()) return;
        targetRotation = RiverworldManager.main.stop.Facing;
        node.LocalEuler = new Vector3(0, targetRotation, 0);
    }

    protected override void LateUpdate()
    {
        var river = RiverworldManager.main;
        node.Position = river.boat.node.Position;
        var target = river.destination.OrNull() ?? river.feature.OrNull();
        if (target != null) targetRotation = target.Facing;
        float yaw = node.LocalEuler.Y, targetYaw = targetRotation + wobbleAmplitude * MathF.Sin((Clock.Time - start) * wobbleSpeed);
        yaw = Maths.DampedSpring(yaw, yaw + Rotations.DeltaAngle(yaw, targetYaw), ref rotationVelocity, rotationSmoothing, rotationSpeed, Clock.Delta);
        node.LocalEuler = new Vector3(0, yaw, 0);
        if (!elevation.Exists() || Cameras.Main is not { } camera) return;
        float sideways = MathF.Abs(Vector3.Dot(ToHorizontal(river.boat.node.Right), ToHorizontal(camera.node.Forward)));
        elevation.LocalEuler = new Vector3(Lerp.EaseInOut(elevationRange.X, elevationRange.Y, sideways), 0, 0);
    }

    static Vector3 ToHorizontal(Vector3 v) => (v with { Y = 0 }).Normalized();
}
