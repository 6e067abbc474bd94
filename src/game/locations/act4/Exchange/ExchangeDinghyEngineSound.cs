/*
 * Starts six sound sources silently and mixes them each frame according to the speed of the boat.
 * Start records the volume of each source as its full level, Update turns the speed into levels
 * and pitches for three pairs of engine and water, and Set applies them together with a common
 * fade. The script methods for fade and reverb set targets that Update approaches gradually;
 * ReverbSnap jumps to the reverb targets at once.
 */
namespace Clv;

/// <summary>Mixes the sounds of an outboard motor and its water at three speeds.</summary>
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
        // The targets must be set first, because ReverbSnap jumps to whatever they hold at that
        // moment.
        ReverbOff();
        ReverbSnap();
    }

    protected override void Start()
    {
        foreach (var source in (ReadOnlySpan<SoundSource>)[idleEngineSource, mediumEngineSource, highEngineSource, idleWaterSource, mediumWaterSource, highWaterSource])
        {
            // Read before the volume is zeroed, since Set scales all later volumes from this
            // value.
            baseVolumes[source] = source.volume;
            source.volume = 0;
            source.Play();
        }
        EventManager.AddEventListener("raverav-disembarks", FadeLow);
    }

    // ---- script methods

    public void ReverbOn() => (targetReverbLevel, targetDryLevel) = (-300, -300);
    public void ReverbOff() => (targetReverbLevel, targetDryLevel) = (-10000, 0);
    public void ReverbSnap() => UpdateReverb(float.PositiveInfinity);
    public void FadeLow() => (targetFade, fadeSpeed) = (0.5f, 0.1f);
    /// <summary>
    /// From full volume, 0.007 per second takes about 143 seconds to reach silence.
    /// </summary>
    public void FadeOff() => (targetFade, fadeSpeed) = (0, 0.007f);

    protected override void Update()
    {
        float speedFraction = Math.Clamp(1.5f * boat.speedNorm, 0, 1), pitchVariation = (2 * warble.Cubic(Clock.Time * 0.005f) - 1) * 0.05f;
        fade = Motion.MoveTowards(fade, targetFade, fadeSpeed * Clock.Delta);
        // The last two arguments of Lerp.Linear are the start and length of a ramp. A speedNorm of
        // 0.4 gives a speedFraction of 0.6, and so levels of 0.1 for idle, 1 for medium and about
        // 0.43 for high.
        Set(idleEngineSource, idleWaterSource, Lerp.Linear(1, 0.1f, speedFraction, 0.3f, 0.3f), Lerp.Linear(1, 1.1f, speedFraction, 0.1f, 0.4f) + pitchVariation / 4);
        Set(mediumEngineSource, mediumWaterSource, Lerp.Linear(0, 1, speedFraction, 0.05f, 0.4f) * Lerp.Linear(1, 0, speedFraction, 0.6f, 0.4f), Lerp.Linear(0.9f, 1.1f, speedFraction, 0.05f, 0.65f) + pitchVariation);
        Set(highEngineSource, highWaterSource, Lerp.Linear(0, 1, speedFraction, 0.3f, 0.7f), Lerp.Linear(0.85f, 1, speedFraction, 0.4f, 0.6f) + pitchVariation);
        UpdateReverb(reverbChangeSpeed * Clock.Delta);
    }

    void Set(SoundSource engine, SoundSource water, float level, float pitch)
    {
        engine.volume = level * baseVolumes[engine] * fade;
        water.volume = level * baseVolumes[water] * fade;
        engine.pitch = pitch;
    }

    void UpdateReverb(float maxChange)
    {
        foreach (var reverb in reverbs)
        {
            reverb.dryLevel = Motion.MoveTowards(reverb.dryLevel, targetDryLevel, maxChange);
            reverb.wetLevel = Motion.MoveTowards(reverb.wetLevel, targetReverbLevel, maxChange);
        }
    }
}
