namespace Clv;

/// <summary>A vehicle as one sees it: it looks where it drives, and bows when it brakes.</summary>
public class UnderworldVehiclePicture : VexelBehavior
{
    /// <summary>Degrees a second, and degrees for each degree a second that it gains or loses.</summary>
    const float Turning = 150, Bow = 0.35f;
    const float Still = 0.5f;

    UnderworldVehicle vehicle;
    float heading, lean, leanVelocity, lastVelocity;

    protected override void Start() => vehicle = node.GetAbove<UnderworldVehicle>();

    protected override void LateUpdate()
    {
        float velocity = vehicle.timeVelocity;
        if (MathF.Abs(velocity) > Still) heading = Motion.Towards(heading, velocity < 0 ? 180 : 0, Turning * Clock.Delta);
        if (Clock.Delta > 0)
        {
            float gain = (velocity - lastVelocity) / Clock.Delta * (heading > 90 ? -1 : 1);
            lean = Maths.DampedSpring(lean, -gain * Bow, ref leanVelocity, 0.3f);
        }
        lastVelocity = velocity;
        node.LocalEuler = new Vector3(lean, heading, 0);
    }
}
