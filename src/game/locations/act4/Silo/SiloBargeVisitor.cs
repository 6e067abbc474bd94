namespace Clv;

/// <summary>Weighs upon the barge for as long as it is there.</summary>
public class SiloBargeVisitor : VexelBehavior
{
    public float weight = 1;
    public bool present = true;
    public float effectiveWeight;
    float weightVelocity;

    protected override void Create() => effectiveWeight = weight;

    public void LeavePlatform() => present = false;

    protected override void Update() => effectiveWeight = Maths.AccelerateTowards(effectiveWeight, present ? weight : 0, ref weightVelocity, 4);
}
