namespace Clv;

/// <summary>A wheel that has run for so long that it wobbles a little.</summary>
public class DistilleryGristMill : VexelBehavior
{
    public Node wheel;
    /// <summary>Degrees a second, radians a second, degrees.</summary>
    public float wheelSpinSpeed, wheelWobbleSpeed, wheelWobbleMagnitude;

    protected override void Update() =>
        wheel.LocalEuler = new Vector3(wheelWobbleMagnitude * MathF.Sin(Clock.Time * wheelWobbleSpeed), Clock.Cycle(wheelSpinSpeed), 0);
}
