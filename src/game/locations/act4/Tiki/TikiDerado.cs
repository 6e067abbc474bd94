/*
 * Fades the jar in and out with a single weight. EnableJar and DisableJar only set its target;
 * LateUpdate moves the weight there and derives the jar's scale, the light and the carrying arm
 * from it. Two events switch the footstep sounds independently of that.
 */
namespace Clv;

/// <summary>Derado carries a glowing jar.</summary>
public class TikiDerado : VexelBehavior
{
    const float WeightAcceleration = 100, LightIntensity = 0.05f;

    [Singleton] public static TikiDerado main;

    public Node jar;
    public Light highlight;
    /// <summary>The bone of the arm that carries the jar.</summary>
    public Node mixingTransform;
    public float weight, weightTarget;

    float weightVelocity;
    CarryingArm arm;
    Renderer[] jarRenderers;

    /// <summary>
    /// Follows the target, not the weight, so it changes at once while the jar is still fading.
    /// </summary>
    public bool jarEnabled => weightTarget == 1;

    protected override void Create()
    {
        // Collected once, so renderers added under the jar later are not switched.
        jarRenderers = [.. jar.GetAllInChildren<Renderer>()];
        arm = new CarryingArm(Get<CharacterPlatformMovement>(), mixingTransform, "DeradoTikiIdleCan", "DeradoTikiWalkCan", "DeradoTikiRunCan");
    }

    protected override void Start()
    {
        // TikiWoodFootstepsZone raises these events.
        var footsteps = Get<CharacterFootsteps>();
        EventManager.AddEventListener("derado-to-wood", () => footsteps.SetFootstepCollectionByName("wood"));
        EventManager.AddEventListener("derado-to-sand", () => footsteps.SetFootstepCollectionByName("sand"));
    }

    public void EnableJar() => weightTarget = 1;
    public void DisableJar() => weightTarget = 0;

    protected override void LateUpdate()
    {
        weight = Maths.AccelerateTowards(weight, weightTarget, ref weightVelocity, WeightAcceleration);
        jar.LocalScale = new Vector3(weight);
        highlight.intensity = LightIntensity * weight;
        // Scale and intensity change every frame, but the light and renderers are switched only
        // when UpdateWeight returns true.
        if (!arm.UpdateWeight(weight)) return;
        highlight.enabled = arm.IsCarrying;
        foreach (var renderer in jarRenderers) renderer.enabled = arm.IsCarrying;
    }
}
