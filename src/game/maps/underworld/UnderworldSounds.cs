namespace Clv;

/// <summary>Sounds of the engine, the roads and the symbols. Their reverb depends on the width of the tunnel.</summary>
public class UnderworldSounds : VexelBehavior
{
    const int SilentLevel = -10000;

    [Singleton] public static UnderworldSounds main;
    public float truckVolume = 1, roadVolume = 1, symbolVolume = 1, flashVolume = 1;
    public Sound truckClip, symbolClip, flashClip;
    /// <summary>One sound for each road, with its pitch and volume.</summary>
    public Sound[] roadClips = [];
    public float[] roadPitches = [], roadVolumes = [];
    /// <summary>The reverb of all sounds of the scene.</summary>
    public ReverbBase reverb;
    /// <summary>x for a narrow tunnel, y for a wide one. The density does not follow the width: it is always y.</summary>
    public Vector2 densityRange = new(0, 100), diffusionRange = new(50, 100), decayRange = new(5, 10);

    public float startingRoadVolume, targetRoadVolume, actualRoadVolume;
    public float roadVolumeFadeFactor = 0.0625f;
    public bool killReverb;
    public PlayingSound truckSound, symbolSound, flashSound;
    public PlayingSound[] roadSounds = [];
    public float[] roadVolumesFaded = [];
    /// <summary>Reduces the engine's volume while the radio plays.</summary>
    public float engineVolumeAdjustment = 1;

    /// <summary>Returns how hard the engine works at this speed, from 0 to 1.</summary>
    public static float GetEngineLoad(float velocity) => MathF.Min(MathF.Abs(velocity) / UnderworldVehicle.TopSpeed * 1.2f, 1);

    protected override void Create()
    {
        startingRoadVolume = targetRoadVolume = actualRoadVolume = roadVolume;
    }

    protected override void Start()
    {
        roadSounds = [.. roadClips.Select(clip => AudioManager.PlayClip(clip, true, 1))];
        foreach (var sound in roadSounds) sound.Volume = 0;
        roadVolumesFaded = new float[roadClips.Length];
        truckSound = AudioManager.PlayClip(truckClip, true, truckVolume);
        symbolSound = AudioManager.PlayClip(symbolClip, true, 0);
        reverb.enabled = true;
        EventManager.AddEventListener("unpause", () => reverb.enabled = true);
        EventManager.AddEventListener("fade-out-road-sounds", () => FadeRoads(0.4f, 0.0625f));
        EventManager.AddEventListener("restore-road-sounds", () => FadeRoads(1, 0.25f));
    }

    void FadeRoads(float volumeFactor, float fadeSpeed)
    {
        roadVolumeFadeFactor = fadeSpeed;
        targetRoadVolume = startingRoadVolume * volumeFactor;
    }

    public void PlayFlash() => flashSound = AudioManager.PlayClip(flashClip, false, flashVolume);

    /// <summary>Silences the reverb before the scene changes.</summary>
    public void KillReverb()
    {
        killReverb = true;
        reverb.wetLevel = SilentLevel;
    }

    protected override void Update()
    {
        if (GameStateManager.paused) return;
        actualRoadVolume = Motion.MoveTowards(actualRoadVolume, targetRoadVolume, roadVolumeFadeFactor * Clock.Delta);
        UpdateReverb();
        truckSound.Pitch = GetEngineLoad(UnderworldTruck.main.timeVelocity);
        truckSound.Volume = engineVolumeAdjustment * truckVolume;
        for (int i = 0; i < roadSounds.Length; i++)
        {
            roadVolumesFaded[i] = Motion.MoveTowards(roadVolumesFaded[i], UnderworldTruck.main.road == i ? 1 : 0, 0.25f * Clock.Delta);
            roadSounds[i].Volume = roadVolumesFaded[i] * actualRoadVolume * roadVolumes[i];
            if (i < roadPitches.Length) roadSounds[i].Pitch = roadPitches[i];
        }
    }

    void UpdateReverb()
    {
        if (killReverb)
        {
            reverb.decay = Motion.MoveTowards(reverb.decay, 0.1f, 5 * Clock.Delta);
            return;
        }
        float width = Math.Clamp(UnderworldTunnel.main.samplesW.Cubic(UnderworldTunnel.ToRingFraction(UnderworldTruck.main.time)), 0, 1);
        reverb.density = Maths.Truncate(densityRange.Y);
        reverb.diffusion = Maths.Truncate(diffusionRange.X + width * (diffusionRange.Y - diffusionRange.X));
        reverb.decay = decayRange.X + width * (decayRange.Y - decayRange.X);
    }
}
