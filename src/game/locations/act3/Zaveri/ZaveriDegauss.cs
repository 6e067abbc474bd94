namespace Clv;

/// <summary>Degausses the tube: the image swings, and settles again.</summary>
public class ZaveriDegauss : VexelBehavior
{
    /// <summary>Seconds that have to pass before the next use.</summary>
    const float MinInterval = 1;
    /// <summary>Seconds until the coil has its full strength again.</summary>
    const float RechargeDuration = 5;

    [Singleton] public static ZaveriDegauss main;

    /// <summary>Tilted and stretched to make the image swing.</summary>
    public Node tilt;
    public Sound click;
    public Sound[] sounds = [];
    /// <summary>Remaining strength of the swing, from 0 to 1.</summary>
    public float degaussTime;
    /// <summary><see cref="Clock.Time"/> of the last use.</summary>
    public double timeSinceLast;
    public bool degaussing;

    protected override void Start()
    {
        EventManager.AddEventListener("degauss", Degauss);
        EventManager.AddEventListener("degausser-mentioned", OnDegausserMentioned);
        timeSinceLast = 0;
    }

    public void Degauss()
    {
        float elapsed = Clock.Since(timeSinceLast);
        if (degaussTime != 0 || elapsed < MinInterval) return;
        degaussTime = Math.Clamp(elapsed / RechargeDuration, 0, 1);
        timeSinceLast = Clock.Time;
        degaussing = true;
        ZaveriNoise.main.TriggerGlitch();
        AudioManager.PlayClip(click, false, 0.6f);
        if (sounds.Length > 0) AudioManager.PlayClip(SharedRandom.Pick(sounds), false, degaussTime * 0.5f);
    }

    public void OnDegausserMentioned()
    {
        GameStateManager.SetGameVar("zaveri-degausser-mentioned", true);
        if (ZaveriStaging.main.closeup) EventManager.TriggerEvent("enable-degauss-action");
    }

    protected override void Update()
    {
        degaussTime = Motion.MoveTowards(degaussTime, 0, 0.5f * Clock.Delta);
        if (!degaussing) return;
        var noise = ZaveriNoise.main;
        noise.noiseLevelOverride = Lerp.EaseIn(0, 0.9f, degaussTime, 0.25f, 0.5f);
        noise.overrideBlend = Lerp.EaseIn(0, 1, degaussTime, 0, 0.5f);
        float swing = degaussTime * degaussTime;
        tilt.LocalEuler = tilt.LocalEuler with { Z = swing * 30 };
        tilt.LocalScale = tilt.LocalScale with { X = 1 + 4 * MathF.Min(swing, 1) };
        if (degaussTime > 0) return;
        degaussing = false;
        noise.ResetPeaks();
    }
}
