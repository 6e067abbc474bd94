namespace Clv;

/// <summary>Sways, twists and bends the house, which stands on one leg. Shaders apply this to everything that is drawn, <see cref="TransformAt"/> to single points.</summary>
public class RestaurantSway : VexelBehavior
{
    /// <summary>Converts the bend, multiplied by <see cref="bendFix"/>, to degrees.</summary>
    const float BendShare = 0.2f;
    /// <summary>Metres that the whole house moves sideways per unit of the bend.</summary>
    const float Yielding = 5;
    const int Guesses = 6;

    [Singleton] public static RestaurantSway main;

    public float speed = 1;
    /// <summary>The sway starts at a height of -<see cref="offset"/>, and reaches its maximum <see cref="height"/> metres further up.</summary>
    public float offset, height = 18;
    public float stillness = 0.2f, stillnessSpeed = 0.02f, stillnessAmplitude = 1, stillnessMin = 0.3f;
    public float shiftOscSpeed = 0.5f, shiftAmplitude = 0.2f;
    /// <summary>In degrees.</summary>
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
        foreach (var body in Stage.All<SkinnedMesh>()) body.neverCulled = true;
    }

    /// <summary>Updates the values once per frame, at the first call.</summary>
    public void Recalculate()
    {
        if (!dirty) return;
        dirty = false;
        double t = Clock.Time;
        float calm = Math.Clamp(noise.Cubic(speed * t * stillnessSpeed), 0, 1);
        amplitude = stillnessAmplitude * (stillnessMin + (1 - stillnessMin) * calm);
        shift = amplitude * shiftAmplitude * MathF.Sin(t * shiftOscSpeed * speed);
        twist = amplitude * twistAmplitude * MathF.Cos(t * twistOscSpeed * speed);
        bend = bendAmplitude * (2 * noise.Cubic(speed * t * bendSpeed) - 1);
        torque = (amplitude / stillnessAmplitude + (bend / bendAmplitude * 0.5f + 0.5f)) * 0.5f;
    }

    /// <summary>Converts a position in the house at rest to its current position and rotation.</summary>
    public void TransformAt(Vector3 p, out Vector3 position, out Quaternion rotation)
    {
        Recalculate();
        float share = Math.Clamp((MathF.Abs(p.Y) + offset) / height, 0, 1);
        var twisted = Rotations.FromAxisAngle(Axis.Up, twist * share);
        var bent = Rotations.FromAxisAngle(Axis.Forward, -bendFix * (p.Y < 0 ? -1 : 1) * BendShare * share * bend);
        position = twisted.Rotate(p) - Axis.Right * (share * shift);
        position = bent.Rotate(position) + Axis.Right * (Yielding * bend);
        rotation = twisted * bent;
    }

    /// <summary>The inverse of <see cref="TransformAt"/>: converts a current position to the house at rest.</summary>
    public Vector3 ToRestPosition(Vector3 seen)
    {
        var p = seen;
        for (int i = 0; i < Guesses; i++)
        {
            TransformAt(p, out var there, out _);
            p += seen - there;
        }
        return p;
    }

    protected override void Update() => Recalculate();

    protected override void LateUpdate()
    {
        dirty = true;
        var shaders = Material.Global;
        shaders.Set("_RestaurantSwayShift", shift);
        shaders.Set("_RestaurantSwayOffset", offset);
        shaders.Set("_RestaurantSwayHeight", height);
        shaders.Set("_RestaurantSwayTwist", twist * Rotations.ToRadians);
        shaders.Set("_RestaurantSwayBend", bend);
        shaders.Set("_RestaurantSwayBendFix", bendFix * BendShare * Rotations.ToRadians);
    }

    protected override void OnDestroyed()
    {
        foreach (string value in (ReadOnlySpan<string>)["Shift", "Offset", "Height", "Twist", "Bend", "BendFix"]) Material.Global.Remove("_RestaurantSway" + value);
    }
}
