namespace Clv;

/// <summary>Raverav carries a tin of cat food.</summary>
public class LabRaveravCatfood : VexelBehavior
{
    [Singleton] public static LabRaveravCatfood main;

    /// <summary>The tin in her hand. Hidden unless her arm is fully raised.</summary>
    public Node catfood;
    /// <summary>Root bone of the arm that carries the tin.</summary>
    public Node mixingTransform;
    public float weight, weightTarget, weightVelocity;
    CarryingArm arm;

    public bool catfoodEnabled => weightTarget == 1;
    public float catfoodWeight => weight;

    protected override void Create()
    {
        arm = new CarryingArm(Get<CharacterPlatformMovement>(), mixingTransform, "RaveravIdleCatfood", "RaveravWalkCatfood", "RaveravRunCatfood");
        catfood.IsActive = false;
    }

    public void GrabCatfood() => weightTarget = 1;
    public void DropCatfood() => weightTarget = 0;

    protected override void LateUpdate()
    {
        weight = Maths.AccelerateTowards(weight, weightTarget, ref weightVelocity, 30);
        arm.UpdateWeight(weight);
        if (catfood.IsActive != (weight == 1)) catfood.IsActive = weight == 1;
    }
}
