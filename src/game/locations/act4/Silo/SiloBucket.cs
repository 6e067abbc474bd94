namespace Clv;

/// <summary>Hangs on a long rope.</summary>
public class SiloBucket : VexelBehavior
{
    public Node bucket;
    /// <summary>Radians a second, and degrees.</summary>
    public float swingSpeed, swingAmplitude;
    /// <summary>Degrees a second.</summary>
    public float spinSpeed;

    protected override void Update()
    {
        var (sin, cos) = MathF.SinCos(Clock.Time * swingSpeed);
        bucket.LocalEuler = new Vector3(swingAmplitude * sin, Clock.Cycle(spinSpeed), swingAmplitude * cos);
    }
}
