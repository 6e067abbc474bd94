namespace Clv;

/// <summary>How strongly an object in the house swings. A gust raises the value at once, then it decays.</summary>
public struct RestaurantGust
{
    const float Acceleration = 0.1f;

    public float motion, motionDamped, motionVelocity, motionDecayVelocity;

    /// <summary>Updates the values; call it once per frame. <paramref name="share"/> is the fraction of the house's torque that reaches the object.</summary>
    public void Step(float decay, float share = 1)
    {
        RestaurantSway.main.Recalculate();
        float torque = RestaurantSway.main.torque;
        if (motion < torque) motionDecayVelocity = 0;
        motion = MathF.Max(motion, torque) * share;
        motion = Maths.DampedSpring(motion, 0, ref motionDecayVelocity, decay);
        motionDamped = Maths.AccelerateTowards(motionDamped, motion, ref motionVelocity, Acceleration);
    }
}
