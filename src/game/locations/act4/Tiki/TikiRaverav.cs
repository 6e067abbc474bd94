namespace Clv;

/// <summary>Raverav has a flashlight. Under the roof she puts it away.</summary>
public class TikiRaverav : VexelBehavior
{
    const string Hut = "RelaxZoneHut";
    const float Switching = 100, Fading = 0.1f;

    [Singleton] public static TikiRaverav main;

    public Node flashlight;
    public Light flashlightLight;
    public GlowSprite flashlightGlow, flashlightBulbGlow;
    /// <summary>The beam, for whoever looks at what it shows.</summary>
    public Collider flashlightCollider;
    public float flashlightIntensity = 1;
    /// <summary>Below this bone the arm with the flashlight begins.</summary>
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

    public void EnableFlashlight() => Switch(true);
    public void DisableFlashlight() => Switch(false);
    public void ToggleFlashlight() => Switch(!flashlightEnabled);

    /// <summary>With light she stays turned to what she shows; without it she turns to us when she stops.</summary>
    void Switch(bool on)
    {
        weightTarget = on ? 1 : 0;
        // Also when a walk is over, and her own manner comes back.
        platform.autoRotate = Get<CharacterManager>().stateStack.Peek().platformAutoRotate = !on;
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.name != Hut) return;
        TikiFlashlightAction.main.Hide();
        DisableFlashlight();
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.name == Hut) TikiFlashlightAction.main.Show();
    }

    protected override void LateUpdate()
    {
        weight = Maths.AccelerateTowards(weight, weightTarget, ref weightVelocity, Switching);
        flashlightLight.intensity = flashlightGlow.intensity = flashlightBulbGlow.intensity = weight * flashlightIntensity;
        flashlight.LocalScale = new Vector3(weight);
        if (arm.UpdateWeight(weight))
            foreach (var renderer in renderers) renderer.enabled = arm.IsCarrying;
        if (weight == 1) flashlightCollider.enabled = true;
        else if (weight <= Fading) flashlightCollider.enabled = false;
    }
}
