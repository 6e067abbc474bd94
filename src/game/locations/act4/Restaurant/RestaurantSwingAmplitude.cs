namespace Clv;

/// <summary>Strength at which an object in the house swings. A strong movement of the house raises <see cref="motion"/> at once, then it decays.</summary>
public struct RestaurantSwingAmplitude
{
    const float Acceleration = 0.1f;

    public float motion, motionDamped, motionVelocity, motionDecayVelocity;

    /// <summary>Updates the values; call it once per frame. <paramref name="torqueFraction"/> multiplies the movement.</summary>
    public void Step(float decayTime, float torqueFraction = 1)
    {
        RestaurantSway.main.Recalculate();
        float torque = RestaurantSway.main.torque;
        if (motion < torque) motionDecayVelocity = 0;
        motion = MathF.Max(motion, torque) * torqueFraction;
        motion = Maths.DampedSpring(motion, 0, ref motionDecayVelocity, decayTime);
        motionDamped = Maths.AccelerateTowards(motionDamped, motion, ref motionVelocity, Acceleration);
    }
}
