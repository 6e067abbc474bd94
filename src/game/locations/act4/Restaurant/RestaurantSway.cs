namespace Clv;

/// <summary>Sways, twists and bends the house, which stands on one leg. Shaders apply this to meshes, <see cref="TransformAt"/> to single points.</summary>
public class RestaurantSway : VexelBehavior
{
    /// <summary>Converts the bend, multiplied by <see cref="bendFix"/>, to degrees.</summary>
    const float BendFactor = 0.2f;
    /// <summary>Metres that the whole house moves sideways per unit of the bend.</summary>
    const float BendOffset = 5;
    const int IterationCount = 6;

    [Singleton] public static RestaurantSway main;

    public float speed = 1;
    /// <summary>The sway starts at a height of -<see cref="offset"/>, and reaches its maximum <see cref="height"/> metres further up.</summary>
    public float offset, height = 18;
    public float stillness = 0.2f, stillnessSpeed = 0.02f, stillnessAmplitude = 1, stillnessMin = 0.3f;
    public float shiftOscSpeed = 0.5f, shiftAmplitude = 0.2f;
    /// <summary>In radians per second, and in degrees.</summary>
    public float twistOscSpeed = 0.3f, twistAmplitude = 4;
    public float bendSpeed = 0.01f, bendAmplitude = 0.1f, bendFix = 400;

    public float shift, twist, bend, amplitude, torque;
    public readonly Noise1 noise = new(64);
    public bool dirty = true;

    protected override void Create()
    {
        for (int i = 0; i < noise.size; i++)
            if (SharedRandom.Value <= stillness) noise.samples[i] = 0;
    }

    protected override void Start()
    {
        // Shaders move the characters, so they can be visible while their bounds at rest are not.
        foreach (var body in Stage.FindAll<SkinnedMesh>()) body.neverCulled = true;
    }

    /// <summary>Updates the values once per frame, at the first call.</summary>
    public void Recalculate()
    {
        if (!dirty) return;
        dirty = false;
        double t = Clock.Time;
        float activity = Math.Clamp(noise.Cubic(speed * t * stillnessSpeed), 0, 1);
        amplitude = stillnessAmplitude * (stillnessMin + (1 - stillnessMin) * activity);
        shift = amplitude * shiftAmplitude * MathF.Sin(t * shiftOscSpeed * speed);
        twist = amplitude * twistAmplitude * MathF.Cos(t * twistOscSpeed * speed);
        bend = bendAmplitude * (2 * noise.Cubic(speed * t * bendSpeed) - 1);
        torque = (amplitude / stillnessAmplitude + (bend / bendAmplitude * 0.5f + 0.5f)) * 0.5f;
    }

    /// <summary>Converts a position in the house at rest to its current position and rotation.</summary>
    public void TransformAt(Vector3 p, out Vector3 position, out Quaternion rotation)
    {
        Recalculate();
        float heightFraction = Math.Clamp((MathF.Abs(p.Y) + offset) / height, 0, 1);
        var twistRotation = Rotations.FromAxisAngle(Axis.Up, twist * heightFraction);
        var bendRotation = Rotations.FromAxisAngle(Axis.Forward, -bendFix * (p.Y < 0 ? -1 : 1) * BendFactor * heightFraction * bend);
        position = twistRotation.Rotate(p) - Axis.Right * (heightFraction * shift);
        position = bendRotation.Rotate(position) + Axis.Right * (BendOffset * bend);
        rotation = twistRotation * bendRotation;
    }

    /// <summary>The inverse of <see cref="TransformAt"/>: converts a current position to the house at rest.</summary>
    public Vector3 ToRestPosition(Vector3 swayedPosition)
    {
        var p = swayedPosition;
        for (int i = 0; i < IterationCount; i++)
        {
            TransformAt(p, out var swayedGuess, out _);
            p += swayedPosition - swayedGuess;
        }
        return p;
    }

    protected override void Update() => Recalculate();

    protected override void LateUpdate()
    {
        dirty = true;
        var globals = Material.Global;
        globals.Set("_RestaurantSwayShift", shift);
        globals.Set("_RestaurantSwayOffset", offset);
        globals.Set("_RestaurantSwayHeight", height);
        globals.Set("_RestaurantSwayTwist", twist * Rotations.ToRadians);
        globals.Set("_RestaurantSwayBend", bend);
        globals.Set("_RestaurantSwayBendFix", bendFix * BendFactor * Rotations.ToRadians);
    }

    protected override void OnDestroyed()
    {
        foreach (string value in (ReadOnlySpan<string>)["Shift", "Offset", "Height", "Twist", "Bend", "BendFix"]) Material.Global.Remove("_RestaurantSway" + value);
    }
}
