namespace Clv;

/// <summary>How much something that hangs in the house has been swung: a gust reaches it at once, and leaves it slowly.</summary>
public struct RestaurantGust
{
    const float Acceleration = 0.1f;

    public float motion, motionDamped, motionVelocity, motionDecayVelocity;

    /// <summary>One frame; the share is how much of the house's torque gets here.</summary>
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
