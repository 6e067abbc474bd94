namespace Clv;

/// <summary>A load that swings on a rope.</summary>
public class SiloBucket : VexelBehavior
{
    public Node bucket;
    /// <summary>In radians per second, and in degrees.</summary>
    public float swingSpeed, swingAmplitude;
    /// <summary>In degrees per second.</summary>
    public float spinSpeed;

    protected override void Update()
    {
        var (sin, cos) = MathF.SinCos(Clock.Time * swingSpeed);
        bucket.LocalEuler = new Vector3(swingAmplitude * sin, Clock.Cycle(spinSpeed), swingAmplitude * cos);
    }
}
