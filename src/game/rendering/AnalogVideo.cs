namespace Clv;

/// <summary>Controls how the video images of a scene look: they waver, tear, and lose and regain their signal.</summary>
public class AnalogVideo : VexelBehavior
{
    /// <summary>How fast a glitch fades, per second. At full strength it lasts 0.2 seconds.</summary>
    const float GlitchFadeSpeed = 5;
    const float FlashDuration = 0.02f;
    static readonly string[] propertyNames =
    [
        "_VideoHsyncNoise", "_VideoHsyncFov", "_VideoHsyncJitterFov", "_VideoHsyncOffsetFov", "_VideoHsyncOffset", "_VideoHsyncJitter",
        "_VideoHsyncSpeed", "_VideoSaturation", "_VideoValueBias", "_VideoInterlace",
    ];

    [Singleton] public static AnalogVideo main;

    public Texture hsyncNoise;
    public float saturation = 1;
    /// <summary>Changes the brightness of video images: negative values darken them.</summary>
    public float valueBias = -0.2f;
    public float interlacing = 0.5f;
    public float hsyncOffset = 0.01f, hsyncJitter = 0.5f, hsyncSpeed = 1;
    /// <summary>Factors for jitter and offset at a field of view of 0 and of 180 degrees.</summary>
    public Vector2 hsyncJitterFov = new(0.1f, 32), hsyncOffsetFov = Vector2.One;
    /// <summary>Its children flash up one after the other.</summary>
    public Node glitchGroup;
    /// <summary>Shortest and longest delay between two flashes, in seconds. A glitch ends the delay at once.</summary>
    public Vector2 glitchFrequency = new(0.5f, 4);
    /// <summary>Minimum strength of a glitch (0 to 1), and the horizontal offset at full strength, which also darkens the image.</summary>
    public Vector2 hsyncGlitchAmplitude;
    /// <summary>Strength of the random glitches, 0 to 1.</summary>
    public float hsyncRandomGlitchAmplitude;

    public bool noSignal;
    public float glitch, glitchTime, glitchTimeout;
    public int glitchCursor;
    public Node[] glitches = [];

    protected override void Create()
    {
        Material.Global.Set("_VideoHsyncNoise", hsyncNoise);
        if (glitchGroup.Exists()) glitches = [.. glitchGroup.Children];
        foreach (var sprite in glitches) sprite.IsActive = false;
    }

    protected override void Start() => DebugManager.AddKey(Key.Space, () => HsyncGlitch(SharedRandom.Value));

    /// <summary>Removes the global values, which would otherwise remain set in the next scene.</summary>
    protected override void OnDestroyed()
    {
        if (main != this) return;
        foreach (string value in propertyNames) Material.Global.Remove(value);
    }

    public void HsyncGlitch() => HsyncGlitch(0.5f);

    public void HsyncGlitch(float a)
    {
        glitchTimeout = 0;
        glitch = MathF.Max(a, hsyncGlitchAmplitude.X);
        EventManager.TriggerEvent("analog-video-glitch");
    }

    public void NoSignal()
    {
        noSignal = true;
        glitchTime = 0;
    }

    public void GoLive()
    {
        if (noSignal) HsyncGlitch(1);
        noSignal = false;
    }

    protected override void LateUpdate()
    {
        glitch = Motion.MoveTowards(glitch, 0, GlitchFadeSpeed * Clock.Delta);
        float glitchOffset = Lerp.EaseIn(hsyncGlitchAmplitude.Y, 0, 1 - glitch);
        glitchTime = Motion.MoveTowards(glitchTime, 0, Clock.Delta);
        glitchTimeout = Motion.MoveTowards(glitchTimeout, 0, Clock.Delta);
        if (glitchTime == 0) SetGlitchVisible(false);
        if (!noSignal && glitchTimeout == 0) ShowNextGlitch();
        UpdateShaderValues(glitchOffset);
    }

    void SetGlitchVisible(bool isVisible)
    {
        if (glitches.Length > 0) glitches[glitchCursor].IsActive = isVisible;
    }

    void ShowNextGlitch()
    {
        SetGlitchVisible(false);
        if (glitches.Length > 0) glitchCursor = (glitchCursor + 1) % glitches.Length;
        SetGlitchVisible(true);
        // After a strong glitch, the next flash comes sooner.
        float maxDelay = glitchFrequency.Y + (glitchFrequency.X - glitchFrequency.Y) * Math.Clamp(glitch, 0, 1);
        glitchTimeout = glitchFrequency.X + SharedRandom.Value * (maxDelay - glitchFrequency.X);
        glitchTime = FlashDuration;
        if (SharedRandom.Value > 0.7f) HsyncGlitch(hsyncRandomGlitchAmplitude);
    }

    void UpdateShaderValues(float glitchOffset)
    {
        var globals = Material.Global;
        float fov = (Camera.Main?.fieldOfView ?? 60) / 180, fovFraction = Math.Clamp(fov, 0, 1);
        globals.Set("_VideoHsyncFov", fov);
        globals.Set("_VideoHsyncJitterFov", hsyncJitterFov.X + (hsyncJitterFov.Y - hsyncJitterFov.X) * fovFraction);
        globals.Set("_VideoHsyncOffsetFov", hsyncOffsetFov.X + (hsyncOffsetFov.Y - hsyncOffsetFov.X) * fovFraction);
        globals.Set("_VideoHsyncOffset", glitchOffset + hsyncOffset);
        globals.Set("_VideoHsyncJitter", hsyncJitter);
        globals.Set("_VideoHsyncSpeed", hsyncSpeed);
        globals.Set("_VideoSaturation", saturation);
        globals.Set("_VideoValueBias", noSignal ? -0.5f : valueBias - 2 * glitchOffset);
        globals.Set("_VideoInterlace", interlacing);
    }
}

/// <summary>Shifts a camera's viewport sideways by up to 1.5 pixels, alternating between three positions.</summary>
public class AnalogVideoJitter : VexelBehavior
{
    const float MaxShift = 1.5f;

    public uint tick;
    public float jitter;

    protected override void BeforeCull() => jitter = ++tick % 3 / 3f * 2 - 1;

    protected override void LateUpdate() => myCamera.viewport = new Rect(jitter * MaxShift / Devices.Display.Width, 0, 1, 1);
}
