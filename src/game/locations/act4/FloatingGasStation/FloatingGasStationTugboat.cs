namespace Clv;

/// <summary>The tugboat at its mooring.</summary>
public class FloatingGasStationTugboat : VexelBehavior
{
    /// <summary>Radians a second, and degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;

    protected override void Update()
    {
        float now = Clock.Time;
        node.LocalEuler = wobbleAmplitude * new Vector3(MathF.Sin(now * wobbleSpeed.X), MathF.Sin(now * wobbleSpeed.Y), MathF.Cos(now * wobbleSpeed.Z));
    }
}
