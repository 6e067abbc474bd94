namespace Clv;

/// <summary>Lies on the water, and a little to one side.</summary>
public class FloatingGasStationWobble : VexelBehavior
{
    public Node wobbleTransform;
    /// <summary>Radians a second, and degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    /// <summary>Degrees; a boat that arrives heels.</summary>
    public float tilt;

    protected override void Update() => wobbleTransform.LocalEuler = new Vector3(tilt, 0, 0) + Rocking(wobbleSpeed, wobbleAmplitude);

    /// <summary>How something floats that nobody holds: each way in its own time.</summary>
    public static Vector3 Rocking(Vector3 speed, Vector3 amplitude, float haste = 1)
    {
        double now = Clock.Time * haste;
        return amplitude * new Vector3(MathF.Sin(now * speed.X), MathF.Cos(now * speed.Y), MathF.Sin(now * speed.Z));
    }
}
