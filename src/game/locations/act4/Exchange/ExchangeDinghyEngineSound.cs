namespace Clv;

/// <summary>Mixes an outboard motor and its water from recordings at three speeds.</summary>
public class ExchangeDinghyEngineSound : VexelBehavior
{
    public SoundSource idleEngineSource, mediumEngineSource, highEngineSource, idleWaterSource, mediumWaterSource, highWaterSource;
    public ExchangeBoat boat;
    /// <summary>In hundredths of a decibel per second.</summary>
    public float reverbChangeSpeed = 250;
    public readonly Dictionary<SoundSource, float> baseVolumes = [];
    public List<Reverb> reverbs = [];
    public float targetReverbLevel, targetDryLevel;
    public float fade, targetFade = 1, fadeSpeed = 0.5f;
    readonly Noise1 warble = new(64);

    protected override void Create()
    {
        reverbs = node.GetAllInChildren<Reverb>();
        ReverbOff();
        ReverbSnap();
    }

    protected override void Start()
    {
        foreach (var source in (ReadOnlySpan<SoundSource>)[idleEngineSource, mediumEngineSource, highEngineSource, idleWaterSource, mediumWaterSource, highWaterSource])
        {
            baseVolumes[source] = source.volume;
            source.volume = 0;
            source.Play();
        }
        EventManager.AddEventListener("raverav-disembarks", FadeLow);
    }

    // ---- script methods

    public void ReverbOn() => (targetReverbLevel, targetDryLevel) = (-300, -300);
    public void ReverbOff() => (targetReverbLevel, targetDryLevel) = (-10000, 0);
    public void ReverbSnap() => Echo(float.PositiveInfinity);
    public void FadeLow() => (targetFade, fadeSpeed) = (0.5f, 0.1f);
    public void FadeOff() => (targetFade, fadeSpeed) = (0, 0.007f);

    protected override void Update()
    {
        float fast = Math.Clamp(1.5f * boat.speedNorm, 0, 1), wander = (2 * warble.Cubic(Clock.Time * 0.005f) - 1) * 0.05f;
        fade = Motion.MoveTowards(fade, targetFade, fadeSpeed * Clock.Delta);
        Set(idleEngineSource, idleWaterSource, Lerp.Linear(1, 0.1f, fast, 0.3f, 0.3f), Lerp.Linear(1, 1.1f, fast, 0.1f, 0.4f) + wander / 4);
        Set(mediumEngineSource, mediumWaterSource, Lerp.Linear(0, 1, fast, 0.05f, 0.4f) * Lerp.Linear(1, 0, fast, 0.6f, 0.4f), Lerp.Linear(0.9f, 1.1f, fast, 0.05f, 0.65f) + wander);
        Set(highEngineSource, highWaterSource, Lerp.Linear(0, 1, fast, 0.3f, 0.7f), Lerp.Linear(0.85f, 1, fast, 0.4f, 0.6f) + wander);
        Echo(reverbChangeSpeed * Clock.Delta);
    }

    void Set(SoundSource engine, SoundSource water, float share, float pitch)
    {
        engine.volume = share * baseVolumes[engine] * fade;
        water.volume = share * baseVolumes[water] * fade;
        engine.pitch = pitch;
    }

    void Echo(float most)
    {
        foreach (var reverb in reverbs)
        {
            reverb.dry = Motion.MoveTowards(reverb.dry, targetDryLevel, most);
            reverb.room = Motion.MoveTowards(reverb.room, targetReverbLevel, most);
        }
    }
}
