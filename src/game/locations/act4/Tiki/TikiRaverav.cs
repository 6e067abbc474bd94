namespace Clv;

/// <summary>Raverav carries a flashlight. She cannot use it under the roof.</summary>
public class TikiRaverav : VexelBehavior
{
    const string HutZone = "RelaxZoneHut";
    /// <summary>Acceleration of <see cref="weight"/>, and the weight below which the beam no longer reaches actors.</summary>
    const float WeightAcceleration = 100, MinBeamWeight = 0.1f;

    [Singleton] public static TikiRaverav main;

    public Node flashlight;
    public Light flashlightLight;
    public GlowSprite flashlightGlow, flashlightBulbGlow;
    /// <summary>The beam: actors can use it in place of the player character, and offer their actions when it reaches them.</summary>
    public Collider flashlightCollider;
    public float flashlightIntensity = 1;
    /// <summary>The bone of the arm that carries the flashlight.</summary>
    public Node mixingTransform;
    public float weight, weightTarget;

    float weightVelocity;
    CharacterPlatformMovement platform;
    CarryingArm arm;
    Renderer[] renderers;

    public bool flashlightEnabled => weightTarget == 1;
    public float flashlightWeight => weight;

    protected override void Create()
    {
        platform = Get<CharacterPlatformMovement>();
        flashlightGlow.intensity = flashlightBulbGlow.intensity = 0;
        renderers = [.. flashlight.GetAllInChildren<Renderer>(), flashlightGlow.node.Get<Renderer>(), flashlightBulbGlow.node.Get<Renderer>()];
        arm = new CarryingArm(platform, mixingTransform, "RaveravIdleFlashlight", "RaveravWalkFlashlight", "RaveravRunFlashlight");
    }

    public void EnableFlashlight() => SetFlashlight(true);
    public void DisableFlashlight() => SetFlashlight(false);
    public void ToggleFlashlight() => SetFlashlight(!flashlightEnabled);

    /// <summary>While the flashlight is on, automatic rotation is off, so that Raverav keeps facing what she lights.</summary>
    void SetFlashlight(bool isOn)
    {
        weightTarget = isOn ? 1 : 0;
        // Also in the saved state, which is restored after a scripted walk.
        platform.autoRotate = Get<CharacterManager>().stateStack.Peek().platformAutoRotate = !isOn;
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.name != HutZone) return;
        TikiFlashlightAction.main.Hide();
        DisableFlashlight();
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.name == HutZone) TikiFlashlightAction.main.Show();
    }

    protected override void LateUpdate()
    {
        weight = Maths.AccelerateTowards(weight, weightTarget, ref weightVelocity, WeightAcceleration);
        flashlightLight.intensity = flashlightGlow.intensity = flashlightBulbGlow.intensity = weight * flashlightIntensity;
        flashlight.LocalScale = new Vector3(weight);
        if (arm.UpdateWeight(weight))
            foreach (var renderer in renderers) renderer.enabled = arm.IsCarrying;
        if (weight == 1) flashlightCollider.enabled = true;
        else if (weight <= MinBeamWeight) flashlightCollider.enabled = false;
    }
}
