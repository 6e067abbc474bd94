namespace Clv;

/// <summary>Makes the hanging mandolin swing further while the tram's light is off.</summary>
public class DavivurMineMandolin : VexelBehavior
{
    /// <summary>Smooth time in seconds while the light is on, and the mandolin calms down.</summary>
    const float LitSmoothTime = 10;
    /// <summary>Smooth time in seconds while the light is off, and the mandolin begins to swing.</summary>
    const float DarkSmoothTime = 2;

    /// <summary>Swing angle with the light on, and with the light off, in degrees.</summary>
    public float minSwing, maxSwing;
    public float speed;
    public Node body, lines;
    public DavivurMineTramLight tramLight;
    public float intensityDamped;
    float intensityVelocity;

    protected override void Update()
    {
        bool isLit = tramLight.lightEnabled;
        intensityDamped = Maths.DampedSpring(intensityDamped, isLit ? 0 : 1, ref intensityVelocity, isLit ? LitSmoothTime : DarkSmoothTime);
        float swingAngle = minSwing + Math.Clamp(intensityDamped, 0, 1) * (maxSwing - minSwing);
        double phase = Clock.Time * speed;
        body.LocalEuler = lines.LocalEuler = new Vector3(swingAngle * MathF.Cos(phase) * 0.25f, swingAngle * MathF.Sin(phase), 0);
    }
}
