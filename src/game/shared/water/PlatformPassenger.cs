namespace Clv;

/// <summary>Puts its weight on a <see cref="TippingPlatform"/> while it is present.</summary>
public abstract class PlatformPassenger : VexelBehavior
{
    const float Acceleration = 4;

    public bool present = true;
    public float weight = 1, effectiveWeight;
    float weightVelocity;

    protected override void Create() => effectiveWeight = weight;
    public void LeavePlatform() => present = false;
    protected override void Update() => effectiveWeight = Maths.AccelerateTowards(effectiveWeight, present ? weight : 0, ref weightVelocity, Acceleration);
}
