namespace Clv;

/// <summary>Noise of the beam. It distorts the image, with random peaks that are also audible.</summary>
public class ZaveriNoise : VexelBehavior
{
    const int SampleCount = 64;
    const float GlassRadius = 4.6f;
    /// <summary>Above this noise level, each peak raises an event for other components, and a change of the level starts a peak.</summary>
    const float GlitchThreshold = 0.25f;

    [Singleton] public static ZaveriNoise main;

    public float noiseLevel, noiseScale, noiseSpeed;
    /// <summary>Blended over <see cref="noiseLevel"/> while the machine is being degaussed.</summary>
    public float noiseLevelOverride, overrideBlend;
    /// <summary>Moves the whole image.</summary>
    public Node vectorTransform;
    public Sound[] clicks = [];
    public float baseClickVolume = 0.1f;
    public float peakRate, peakX, peakY, timeoutX, timeoutY, offset;
    float peakXVelocity, peakYVelocity, offsetVelocity;
    Noise1 noiseX, noiseY, noiseBed;

    protected override void Start()
    {
        (noiseX, noiseY, noiseBed) = (CreateSparseNoise(), CreateSparseNoise(), new Noise1(SampleCount));
    }

    static Noise1 CreateSparseNoise()
    {
        var noise = new Noise1(SampleCount);
        for (int i = 0; i < SampleCount; i++)
            if (SharedRandom.Value > 0.25f) noise.samples[i] = 0.5f;
        return noise;
    }

    public void SetLevel(float value)
    {
        noiseLevel = value;
        ResetPeaks();
    }

    public void SetScale(float value) => noiseScale = value;
    public void SetSpeed(float value) => noiseSpeed = value;
    public void TriggerGlitch() => timeoutX = timeoutY = 0;

    /// <summary>Call this after changing the level. Above the threshold a new peak starts, otherwise the current peaks end.</summary>
    public void ResetPeaks()
    {
        if (noiseLevel > GlitchThreshold) TriggerGlitch();
        else peakX = peakY = 0;
    }

    protected override void Update()
    {
        float level = noiseLevel + (noiseLevelOverride - noiseLevel) * Math.Clamp(overrideBlend, 0, 1);
        peakRate = 1 - level;
        bool hasPeaked = UpdatePeak(ref timeoutX, ref peakX, level) | UpdatePeak(ref timeoutY, ref peakY, level);
        if (hasPeaked && level > 0.01f && clicks.Length > 0) AudioManager.PlayClip(SharedRandom.Pick(clicks), false, (peakX + peakY) * baseClickVolume);

        peakX = DampToZero(peakX, ref peakXVelocity, 0.1f);
        peakY = DampToZero(peakY, ref peakYVelocity, 0.1f);
        offset = DampToZero(offset, ref offsetVelocity, 0.5f);

        float baseNoise = Math.Clamp(2 * noiseBed.Cosine(Clock.Time * 0.1f) - 1, 0, 1) * 0.5f * Math.Clamp((level - 0.5f) / 0.5f, 0, 1);
        float drift = 2 * offset * level;
        double time = Clock.Time * 0.1f;
        vectorTransform.LocalPosition = new Vector3((2 * noiseX.Cubic(time) - 1) * drift, (2 * noiseY.Cubic(time) - 1) * drift, 0);

        var globals = Material.Global;
        globals.Set("_ZaveriBeamNoiseOffsetX", Math.Clamp(baseNoise + 2 * peakX, 0, 1));
        globals.Set("_ZaveriBeamNoiseOffsetY", Math.Clamp(baseNoise + 2 * peakY, 0, 1));
        globals.Set("_ZaveriBeamNoiseScale", noiseScale);
        globals.Set("_ZaveriBeamNoiseSpeed", noiseSpeed);
    }

    /// <summary>Passes the transform of the image to the shader of the beam, where the radius of the glass is 1.</summary>
    protected override void LateUpdate()
    {
        var transform = vectorTransform.ToWorld;
        transform.Translation /= GlassRadius;
        Material.Global.Set("_ZaveriImage", transform);
    }

    bool UpdatePeak(ref float timeout, ref float peak, float level)
    {
        timeout = TimeUtils.CountDown(timeout);
        if (timeout > 0) return false;
        peak = level * (0.5f + 0.5f * SharedRandom.Value);
        timeout = (0.25f + 2.75f * SharedRandom.Value) * (0.01f + 4.99f * Math.Clamp(peakRate, 0, 1));
        offset = 1;
        if (level > GlitchThreshold) EventManager.TriggerEvent("vector-glitch-peak");
        return true;
    }

    static float DampToZero(float value, ref float velocity, float smoothTime) => Maths.DampedSpring(value, 0, ref velocity, smoothTime);
}
