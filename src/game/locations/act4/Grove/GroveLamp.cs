namespace Clv;

/// <summary>A lantern that hangs from a character's hand, and swings when the hand moves.</summary>
public class GroveLamp : VexelBehavior
{
    /// <summary>Smoothing time of <see cref="positionDamped2"/> in seconds, and the decrease of <see cref="amplitude"/> per second.</summary>
    const float SmoothTime = 0.1f, AmplitudeDecay = 0.1f;

    public CharacterManager character;
    public Node wrist;
    public Node wobble, root;
    /// <summary>Acceleration towards the hand, in metres per second squared.</summary>
    public float drag = 10;
    /// <summary>In radians per second, and in degrees. X at rest, Y after a strong pull.</summary>
    public Vector2 wobbleSpeed = new(1, 4), wobbleAmplitude = new(1, 8);
    public float spinSpeed = 0.3f, spinAmplitude = 20;
    public Vector3 positionDamped, positionVelocity, positionDamped2, positionVelocity2;
    public double time;
    /// <summary>Strength of the recent movement, from 0 to 1.</summary>
    public float amplitude;

    protected override void Start() => positionDamped = positionDamped2 = wrist.Position;

    protected override void LateUpdate()
    {
        var wristPosition = wrist.Position;
        positionDamped = AccelerateTowards(positionDamped, wristPosition, ref positionVelocity, drag, Clock.Delta);
        positionDamped2 = Maths.DampedSpring(positionDamped2, positionDamped, ref positionVelocity2, SmoothTime);
        amplitude = MathF.Max(amplitude, MathF.Min(positionVelocity2.Length(), 1));
        amplitude = Motion.MoveTowards(amplitude, 0, AmplitudeDecay * Clock.Delta);
        node.SetPositionAndRotation(wristPosition, Rotations.LookRotation(character.node.Forward, (wristPosition + Axis.Up - positionDamped2).Normalized()) ?? node.Rotation);

        float wobbleWeight = Math.Clamp(amplitude, 0, 1), wobbleAngle = float.Lerp(wobbleAmplitude.X, wobbleAmplitude.Y, wobbleWeight);
        time += Clock.Delta * float.Lerp(wobbleSpeed.X, wobbleSpeed.Y, wobbleWeight);
        var (sin, cos) = MathF.SinCos(time);
        wobble.LocalEuler = new Vector3(wobbleAngle * sin, wobbleAngle * cos, 0);
        root.LocalEuler = new Vector3(0, spinAmplitude * MathF.Sin(time * spinSpeed), 0);
    }

    /// <summary>Accelerates towards the target and brakes in time, in steps of the simulation.</summary>
    public static Vector3 AccelerateTowards(Vector3 current, Vector3 target, ref Vector3 velocity, float acceleration, float seconds, float maxSpeed = float.PositiveInfinity)
    {
        if (velocity == Vector3.Zero && Vector3.DistanceSquared(current, target) < 8 * float.Epsilon) return current;
        for (float remainingSeconds = seconds; remainingSeconds > 0; remainingSeconds -= Clock.Step)
        {
            float step = MathF.Min(Clock.Step, remainingSeconds);
            var offset = target - current;
            float distance = offset.Length(), brakingDistance = velocity.LengthSquared() / acceleration;
            if (distance <= brakingDistance && Vector3.Dot(velocity, offset) > 0) velocity -= step * acceleration * velocity.Normalized();
            else
            {
                velocity += step * acceleration * offset.Normalized();
                if (velocity.Length() > maxSpeed) velocity = velocity.Normalized() * maxSpeed;
            }
            float travel = step * velocity.Length();
            if (distance < travel && velocity.LengthSquared() / acceleration - travel < travel)
            {
                velocity = Vector3.Zero;
                return target;
            }
            current += step * velocity;
        }
        return current;
    }
}
