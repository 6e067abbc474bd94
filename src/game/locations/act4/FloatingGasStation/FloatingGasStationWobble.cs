namespace Clv;

/// <summary>Rocks a floating object, which can also heel to one side.</summary>
public class FloatingGasStationWobble : VexelBehavior
{
    public Node wobbleTransform;
    /// <summary>In radians per second, and in degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    /// <summary>Heel in degrees, to which the rocking is added. <see cref="FloatingGasStationBoatPass"/> sets it for boats that come and go.</summary>
    public float tilt;

    protected override void Update() => wobbleTransform.LocalEuler = new Vector3(tilt, 0, 0) + GetRockingAngles(wobbleSpeed, wobbleAmplitude);

    /// <summary>Returns the current angles of a freely floating object, with a separate period for each axis.</summary>
    public static Vector3 GetRockingAngles(Vector3 speed, Vector3 amplitude, float speedFactor = 1)
    {
        double time = Clock.Time * speedFactor;
        return amplitude * new Vector3(MathF.Sin(time * speed.X), MathF.Cos(time * speed.Y), MathF.Sin(time * speed.Z));
    }
}
