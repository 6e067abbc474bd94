namespace Clv;

/// <summary>The wheel of the grist mill, which wobbles a little.</summary>
public class DistilleryGristMill : VexelBehavior
{
    public Node wheel;
    /// <summary>Spin in degrees per second, wobble in radians per second, and amplitude of the wobble in degrees.</summary>
    public float wheelSpinSpeed, wheelWobbleSpeed, wheelWobbleMagnitude;

    protected override void Update() =>
        wheel.LocalEuler = new Vector3(wheelWobbleMagnitude * MathF.Sin(Clock.Time * wheelWobbleSpeed), Clock.Cycle(wheelSpinSpeed), 0);
}
