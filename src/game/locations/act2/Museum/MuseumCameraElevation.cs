namespace Clv;

/// <summary>Tilts the camera towards its target once that is too high or too low on the screen, and towards a hint as long as one is active.</summary>
public class MuseumCameraElevation : VexelBehavior
{
    const float SmoothTime = 0.5f, AngleTolerance = 0.01f;

    public Node target;
    /// <summary>Vertical range of the screen, from -1 to 1, within which the target does not move the camera.</summary>
    public Vector2 threshold;
    /// <summary>Smallest and largest pitch in degrees, from 0 to 360.</summary>
    public Vector2 limits;
    public float verticalOffsetAngle;
    /// <summary>In degrees per second, and per second squared.</summary>
    public float maxSpeed = 5, acceleration = 10;
    public MuseumCameraElevationHint hint;
    public bool following;
    public float elevationVelocity, speed;

    Vector3 TargetPosition => (hint.Exists() ? hint.node : target).Position;

    float TargetPitch
    {
        get
        {
            var rotation = Rotations.LookRotation((TargetPosition - node.Position).Normalized()) ?? Quaternion.Identity;
            return Math.Clamp(rotation.ToEuler().X + verticalOffsetAngle, limits.X, limits.Y);
        }
    }

    public void SnapToTarget()
    {
        node.LocalEuler = new Vector3(TargetPitch, 0, 0);
        elevationVelocity = 0;
    }

    protected override void Update()
    {
        if (hint.Exists()) following = true;
        if (!following)
        {
            float height = Camera.Main.WorldToViewport(TargetPosition).Y * 2 - 1;
            if (height >= threshold.X && height <= threshold.Y)
            {
                elevationVelocity = speed = 0;
                return;
            }
            following = true;
        }
        float targetPitch = TargetPitch, pitch = node.LocalEuler.X;
        if (MathF.Abs(targetPitch - pitch) < AngleTolerance)
        {
            following = false;
            elevationVelocity = speed = 0;
            return;
        }
        speed = Math.Clamp(speed + acceleration * Clock.Delta, 0, maxSpeed);
        float difference = (targetPitch - pitch + 360) % 360;
        if (difference > 180) difference -= 360;
        node.LocalEuler = new Vector3(Maths.DampedSpring(pitch, pitch + difference, ref elevationVelocity, SmoothTime, speed, Clock.Delta), 0, 0);
    }
}
