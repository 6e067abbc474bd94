namespace Clv;

/// <summary>The thunderstorm around the museum. Each flash is brightest on one of eight sides of the sky.</summary>
public class MuseumWeather : VexelBehavior
{
    const int DirectionCount = 8;

    [Singleton] public static MuseumWeather main;

    public Node sky, backlight, entranceTruck, entranceOutside;
    public bool lightning;
    public int direction;
    /// <summary>Seconds until the next flash.</summary>
    public float timeout;
    /// <summary>Progress of the flash, 0 to 1, and its duration in seconds.</summary>
    public float time, duration = 1;
    /// <summary>Fraction of the flash until it reaches its full brightness, and speed of its flickering.</summary>
    public float attack, strobe;
    public float intensity, northIntensity;
    public float backlightIntensity = MinBacklight;
    public Noise1 noise1;

    /// <summary>Brightness of the backlight between two flashes.</summary>
    const float MinBacklight = 0.75f;

    Material skyMaterial, backlightMaterial, truckMaterial, outsideMaterial;

    protected override void Create()
    {
        skyMaterial = GetMaterial(sky);
        backlightMaterial = GetMaterial(backlight);
        truckMaterial = GetMaterial(entranceTruck);
        outsideMaterial = GetMaterial(entranceOutside);
    }

    static Material GetMaterial(Node surface) => surface.OrNull()?.Get<Renderer>()?.material;

    protected override void Start() => noise1 = new Noise1(64);

    protected override void Update()
    {
        timeout = Motion.MoveTowards(timeout, 0, Clock.Delta);
        if (timeout == 0 && !lightning) StartRandomFlash();
        if (lightning) UpdateFlash();
    }

    void StartRandomFlash()
    {
        EventManager.TriggerEvent("lightning");
        int previousDirection = direction;
        do direction = (int)(SharedRandom.Value * DirectionCount);
        while (direction == previousDirection);
        StartFlash(direction, SharedRandom.Range(2, 5), SharedRandom.Range(0.01f, 0.05f), SharedRandom.Range(0.1f, 0.25f));
    }

    /// <summary>Passes the brightness of the flash to the shaders. The exponent makes the brightest part of the flash shorter.</summary>
    static void SetLightning(float intensity) => Material.Global.Set("_Lightning", MathF.Pow(Math.Clamp(intensity, 0, 1), 2.5f));

    protected override void OnDestroyed() => SetLightning(0);

    /// <summary>Starts a flash at once. <paramref name="attack"/> and <paramref name="strobe"/> run from 0 to 1.</summary>
    public void TriggerLightning(int direction, float duration, float attack, float strobe) =>
        StartFlash(direction, duration, 0.01f + 0.04f * Math.Clamp(attack, 0, 1), 0.1f + 0.15f * Math.Clamp(strobe, 0, 1));

    void StartFlash(int newDirection, float newDuration, float newAttack, float newStrobe)
    {
        (timeout, time, lightning) = (0, 0, true);
        (duration, attack, strobe) = (newDuration, newAttack, newStrobe);
        skyMaterial?.Set("_To", newDirection + 1);
    }

    void UpdateFlash()
    {
        if (duration == 0 || float.IsNaN(duration)) duration = 1;
        time = Motion.MoveTowards(time, 1, Clock.Delta / duration);
        float fade = Lerp.EaseInOut(1, 0, time), brightness = Lerp.Linear(0, fade, time, 0, attack);
        // The brighter the flash, the less it flickers.
        intensity = brightness * (1 + (noise1.Linear(Clock.Time * strobe) - 1) * Math.Clamp(1 - brightness, 0, 1));
        northIntensity = intensity;
        backlightIntensity = MinBacklight + (1 - MinBacklight) * Math.Clamp(intensity, 0, 1);
        skyMaterial?.Set("_Blend", intensity);
        backlightMaterial?.Set("_Albedo", backlightIntensity);
        truckMaterial?.Set("_Blend", northIntensity);
        outsideMaterial?.Set("_Blend", northIntensity);
        SetLightning(intensity);
        if (time < 1) return;
        lightning = false;
        timeout = MathF.Max(timeout, SharedRandom.Range(0, 10));
    }
}
