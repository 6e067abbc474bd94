namespace Clv;

/// <summary>The light on the tram. It dims while the motor draws power.</summary>
public class DavivurMineTramLight : VexelBehavior
{
    /// <summary>Seconds between the event of <see cref="ToggleLight"/> and the switch.</summary>
    const float SwitchDelay = 0.1f;

    [Singleton] public static DavivurMineTramLight main;

    public DavivurMineTram tram;
    /// <summary>The glowing lens.</summary>
    public Node backlight;
    public float minLightIntensity = 1, maxLightIntensity = 1, minLightRadius = 1, maxLightRadius = 1;
    public Colour minLightColor = Colour.White, maxLightColor = Colour.White;
    public bool lightEnabled = true;
    /// <summary>Fades between 0 (off) and 1 (on).</summary>
    public float toggleMultiplier = 1;
    /// <summary>1 at rest, less while the motor draws power.</summary>
    public float intensity = 1;
    public bool inMotion;
    /// <summary>Additional dimming, 0 to 1. Animated by a clip.</summary>
    public float duckIntensity;
    /// <summary>Time of the noise that the motor's load adds. It passes faster with more load.</summary>
    public double time;
    public float dampedPowerDrain;

    readonly LampFlicker noise = new();
    Renderer lensRenderer;
    float drainVelocity, intensityVelocity;
    Coroutine switchCoroutine;

    public float normalizedIntensity => myLight.intensity / maxLightIntensity;

    protected override void Create()
    {
        lensRenderer = backlight.Get<Renderer>();
    }

    // ---- switch

    /// <summary>Raises an event, and switches the light shortly afterwards. Until then, further calls are ignored: they would raise the same event again.</summary>
    public void ToggleLight()
    {
        if (switchCoroutine is { IsDone: false }) return;
        EventManager.TriggerEvent(lightEnabled ? "tram-light-off" : "tram-light-on");
        switchCoroutine = StartCoroutine(TimeUtils.Delay(() => lightEnabled = !lightEnabled, SwitchDelay, false));
    }

    public void ToggleLightImmediate() => SetLightImmediately(!lightEnabled);
    public void LightOnImmediate() => SetLightImmediately(true);
    public void LightOffImmediate() => SetLightImmediately(false);

    void SetLightImmediately(bool isOn)
    {
        lightEnabled = isOn;
        toggleMultiplier = isOn ? 1 : 0;
    }

    public void StartMotion()
    {
        myAnimation.Rewind();
        myAnimation.Play("DavivurMineTramLightDuck");
    }

    public void StopMotion() { }

    // ---- update

    protected override void Update()
    {
        toggleMultiplier = Motion.MoveTowards(toggleMultiplier, lightEnabled ? 1 : 0, (lightEnabled ? 10 : 1) * Clock.Delta);
        lensRenderer.material.Set("_Albedo", toggleMultiplier);
        ApplyMotorLoad();

        float brightness = Math.Clamp(intensity - 0.2f * noise.GetWaver(Clock.Time * 0.01f) + 0.5f * noise.Flicker, 0, 1);
        float litIntensity = minLightIntensity + (maxLightIntensity - minLightIntensity) * brightness;
        litIntensity -= (1 - intensity) * 0.5f * noise.GetWaver(time * 0.1f);
        litIntensity *= 1 - 0.1f * Math.Clamp(duckIntensity, 0, 1);
        myLight.intensity = litIntensity * MathF.Pow(Lerp.EaseOut(0, 1, toggleMultiplier), 3);
        myLight.range = minLightRadius + (maxLightRadius - minLightRadius) * Math.Clamp(intensity, 0, 1);
        myLight.colour = Colour.Mix(minLightColor, maxLightColor, brightness);
    }

    void ApplyMotorLoad()
    {
        float load = Math.Clamp(MathF.Abs(tram.velocity) + tram.powerDrain, 0, tram.maxSpeed);
        dampedPowerDrain = Maths.DampedSpring(dampedPowerDrain, load, ref drainVelocity, 0.1f);
        inMotion = dampedPowerDrain > 0.01f;
        time += Clock.Delta * dampedPowerDrain / tram.maxSpeed;
        intensity = Maths.DampedSpring(intensity, inMotion ? 0 : 1, ref intensityVelocity, inMotion ? 0.05f : 1);
    }
}
