namespace Clv;

/// <summary>A desk fan that turns from side to side.</summary>
public class LabDeskFan : VexelBehavior
{
    public Node motor, blades;
    /// <summary><see cref="bladesSpeed"/> in degrees per second, the other speeds in cycles per second, and the amplitudes in degrees.</summary>
    public float bladesSpeed = 700, oscillateSpeed = 0.1f, oscillateAmplitude = 40, jitterSpeed = 3, jitterAmplitude = 4;
    public float time;

    protected override void Update()
    {
        time += Clock.Delta;
        motor.LocalEuler = new Vector3(0, oscillateAmplitude * MathF.Sin(MathF.Tau * oscillateSpeed * Clock.Time), 0);
        blades.LocalEuler = new Vector3(0, 0, jitterAmplitude * MathF.Sin(MathF.Tau * jitterSpeed * time) + time * bladesSpeed);
    }
}

/// <summary>A ceiling fan that wobbles slightly.</summary>
public class LabFan : VexelBehavior
{
    public Node wobble, blades;
    /// <summary>Seconds by which this fan is ahead of others.</summary>
    public float offset;
    public float rotateSpeed = 160, wobbleSpeed = 0.6f, wobbleAmplitude = 1.5f;
    public float time;

    protected override void Start() => time += offset;

    protected override void Update()
    {
        time += Clock.Delta;
        var (sin, cos) = MathF.SinCos(MathF.Tau * wobbleSpeed * time);
        wobble.LocalEuler = new Vector3(wobbleAmplitude * sin, 0, wobbleAmplitude * cos);
        blades.LocalEuler = new Vector3(0, time * rotateSpeed, 0);
    }
}
