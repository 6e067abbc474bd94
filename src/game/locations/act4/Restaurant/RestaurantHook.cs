namespace Clv;

/// <summary>The hook on Sam's wrist. It swings more while he moves, and reports how strongly the catch pulls. Its position includes the sway of the house.</summary>
[Order(10)]
public class RestaurantHook : VexelBehavior
{
    /// <summary>Smoothing time of the second lagging point, in seconds.</summary>
    const float FollowSmoothTime = 0.1f;
    /// <summary>Decrease of the agitation per second.</summary>
    const float AmplitudeDecay = 0.1f;

    [Singleton] public static RestaurantHook main;

    /// <summary>Sam, who carries the hook. It turns with him.</summary>
    public CharacterManager sam;
    public Node wrist, wobble, attachment;
    /// <summary>Acceleration of the lagging point, in metres per second squared.</summary>
    public float drag = 8;
    /// <summary>Values when calm and when agitated, in radians per second and in degrees.</summary>
    public Vector2 wobbleSpeed = new(1, 6), wobbleAmplitude = new(2, 12);
    public float spinSpeed = 0.3f, spinAmplitude = 25;

    /// <summary>Distance that the catch pulls to the side, in metres.</summary>
    public float shake;
    public Vector3 positionDamped, positionVelocity, positionDamped2, positionVelocity2;
    public double time;
    public float amplitude;

    protected override void Start()
    {
        node.Position = positionDamped = positionDamped2 = wrist.Position;
        node.Forward = sam.node.Forward;
    }

    protected override void LateUpdate()
    {
        RestaurantSway.main.TransformAt(wrist.Position, out var position, out _);
        node.Position = position;
        positionDamped = AccelerateTowards(positionDamped, position, ref positionVelocity, drag, float.PositiveInfinity, -1, -1);
        positionDamped2 = Maths.DampedSpring(positionDamped2, positionDamped, ref positionVelocity2, FollowSmoothTime);
        amplitude = Motion.MoveTowards(MathF.Max(amplitude, MathF.Min(positionVelocity2.Length(), 1)), 0, AmplitudeDecay * Clock.Delta);
        node.Rotation = Rotations.LookRotation(sam.node.Forward, (position - positionDamped2 + Axis.Up).Normalized()) ?? node.Rotation;

        float agitation = Math.Clamp(amplitude, 0, 1);
        time += Clock.Delta * (wobbleSpeed.X + (wobbleSpeed.Y - wobbleSpeed.X) * agitation);
        float swing = wobbleAmplitude.X + (wobbleAmplitude.Y - wobbleAmplitude.X) * agitation;
        var (sin, cos) = MathF.SinCos(time);
        wobble.LocalEuler = new Vector3(swing * sin, swing * cos, 0);
        UpdateShaders(swing);
        shake = node.PointToLocal(attachment.Position).X;
    }

    void UpdateShaders(float swing)
    {
        var (globals, angles) = (Material.Global, node.Euler);
        globals.Set("_RestaurantHookSwayX", Rotations.DeltaAngle(0, angles.X));
        globals.Set("_RestaurantHookSwayY", Rotations.DeltaAngle(0, angles.Z));
        globals.Set("_RestaurantHookSpin", spinAmplitude * MathF.Sin(time * spinSpeed));
        globals.Set("_RestaurantHookTime", (float)(time % MathF.Tau));
        globals.Set("_RestaurantHookAmp", swing);
    }

    /// <summary>Moves a point towards its target and brakes in time. A negative <paramref name="deltaTime"/> or <paramref name="timeStep"/> stands for the frame's or the simulation's own.</summary>
    public static Vector3 AccelerateTowards(Vector3 current, Vector3 target, ref Vector3 velocity, float acceleration, float maxSpeed, float deltaTime, float timeStep)
    {
        if (velocity == Vector3.Zero && Maths.Approximately(Vector3.DistanceSquared(current, target), 0)) return current;
        float remainingSeconds = deltaTime < 0 ? Clock.Delta : deltaTime, maxStep = timeStep < 0 ? Clock.Step : timeStep;
        while (remainingSeconds > 0)
        {
            float step = MathF.Min(maxStep, remainingSeconds);
            var toTarget = target - current;
            float distance = toTarget.Length(), brakingDistance = velocity.LengthSquared() / acceleration;
            if (distance <= brakingDistance && Vector3.Dot(toTarget, velocity) > 0) velocity -= step * acceleration * velocity.Normalized();
            else
            {
                velocity += step * acceleration * toTarget.Normalized();
                if (velocity.Length() > maxSpeed) velocity = velocity.Normalized() * maxSpeed;
            }
            float travel = step * velocity.Length();
            if (distance - travel < 0 && velocity.LengthSquared() / acceleration - travel < travel)
            {
                velocity = Vector3.Zero;
                return target;
            }
            remainingSeconds -= step;
            current += step * velocity;
        }
        return current;
    }

    protected override void OnDestroyed()
    {
        foreach (string value in (ReadOnlySpan<string>)["SwayX", "SwayY", "Spin", "Time", "Amp"]) Material.Global.Remove("_RestaurantHook" + value);
    }
}
