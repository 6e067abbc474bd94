namespace Clv;

/// <summary>The truck as one sees it: it looks where it drives, and bows when it brakes.</summary>
public class UnderworldTruckPicture : VexelBehavior
{
    /// <summary>Degrees a second, and degrees for each degree a second that it gains or loses.</summary>
    const float Turning = 150, Bow = 0.35f;

    float heading, lean, leanVelocity, lastVelocity;

    protected override void LateUpdate()
    {
        float velocity = UnderworldTruck.main.timeVelocity;
        if (MathF.Abs(velocity) > 0.5f) heading = Motion.Towards(heading, velocity < 0 ? 180 : 0, Turning * Clock.Delta);
        if (Clock.Delta > 0)
        {
            float gain = (velocity - lastVelocity) / Clock.Delta * (heading > 90 ? -1 : 1);
            lean = Maths.DampedSpring(lean, -gain * Bow, ref leanVelocity, 0.3f, float.PositiveInfinity, Clock.Delta);
        }
        lastVelocity = velocity;
        node.LocalEuler = new Vector3(lean, heading, 0);
    }
}
