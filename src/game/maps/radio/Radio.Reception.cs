/*
 * SetBand builds one silent, looping source per available station and restarts the static. From
 * then on the stations play continuously and tuning only changes volumes. UpdateReception compares
 * the needle with each station and sets the tuned station and the level of the static;
 * UpdateStatic and AdjustEngineVolume use these results, so they need it to have run first.
 */
namespace Clv;

// Reception: the stations, the static between them, and the engine, which is quieter while a station plays.
public partial class Radio
{
    /// <summary>Maximum changes of volume per second.</summary>
    const float StationFadeSpeed = 16, StaticFadeSpeed = 32;
    const int StaticCount = 3;

    /// <summary>The static changes each time the needle has moved this far on the dial, which goes from 0 to 1.</summary>
    public float deadAirFrequencyChangeThreshold = 0.014f;
    public float radioMasterVolume = 1, targetRadioMasterVolume = 1;
    public readonly Dictionary<RadioStation, SoundSource> stationSources = [];
    /// <summary>Three sources of static, which take turns, and the volume of each.</summary>
    public readonly Dictionary<SoundSource, float> deadAirSourcesAndVolumes = [];
    /// <summary>
    /// Index of the one source of static that is audible; the others fade to 0.
    /// </summary>
    public int deadAirSourceCounter;
    public float targetDeadAirVolume = 1, lastStoredFrequency;

    /// <summary>The station whose band contains the needle. If there are several, the last station.</summary>
    RadioStation tunedStation;

    void AddStatic()
    {
        for (int i = 0; i < StaticCount; i++)
        {
            var source = node.Add<SoundSource>();
            source.loop = true;
            AudioManager.main.SetMixerGroup(source);
            deadAirSourcesAndVolumes[source] = GetRandomStaticVolume();
        }
    }

    static float GetRandomStaticVolume() => SharedRandom.Range(0.3f, 0.5f);

    public void SetBand(RadioBand newBand)
    {
        band = newBand;
        // The sources must be destroyed before the dictionary is cleared, as it is what leads to
        // them here.
        foreach (var source in stationSources.Values) source.Destroy();
        stationSources.Clear();
        // Conditions are checked only here, so a station whose condition changes later comes or
        // goes at the next call of SetBand.
        foreach (var station in band == RadioBand.AM ? AMStations : FMStations)
            if (GameStateManager.CheckCondition(station.condition, true)) stationSources[station] = StartLoop(node.Add<SoundSource>(), station.clip.clip);
        foreach (var source in deadAirSourcesAndVolumes.Keys)
        {
            var clip = band == RadioBand.AM ? AMDeadAirClip : FMDeadAirClip;
            source.Stop();
            // The sources loop the same clip; different pitches and volumes make them sound
            // different when they take turns.
            source.pitch = SharedRandom.Range(0.95f, 1.05f);
            source.time = SharedRandom.Range(0, 0.5f) * clip.length;
            StartLoop(source, clip);
            deadAirSourcesAndVolumes[source] = GetRandomStaticVolume();
        }
    }

    /// <summary>
    /// Starts at volume 0, so that a new loop is silent until the update methods fade it in.
    /// </summary>
    static SoundSource StartLoop(SoundSource source, Sound clip)
    {
        (source.clip, source.loop, source.volume) = (clip, true, 0);
        source.Play();
        return source;
    }

    void UpdateReception()
    {
        tunedStation = null;
        targetDeadAirVolume = 1;
        foreach (var (station, source) in stationSources)
        {
            float distance = MathF.Abs(station.frequency - frequencySmoothed);
            // A seek ends at the first seekable station within reach. Clearing the flag keeps
            // later stations in this loop from snapping the needle again.
            if (seeking && station.seekable && distance <= seekSnapDistance)
            {
                seeking = false;
                SnapFrequency(station.frequency);
                distance = 0;
            }
            station.targetVolume = 0;
            // The bandwidth is the full width, so the needle may be half of it away on either
            // side.
            if (distance <= station.bandwidth * 0.5f)
            {
                tunedStation = station;
                // With a bandwidth of 0.04 and a distance of 0.01 this gives 0.75 to the fourth
                // power, about 0.32, and static of 0.68. At the edge of the band it is 0.06, so
                // the station falls to 0 from there with hardly a step.
                station.targetVolume = MathF.Pow(1 - distance / station.bandwidth, 4);
                // Where bands overlap, each station keeps its own volume, but the last one decides
                // the level of the static.
                targetDeadAirVolume = 1 - station.targetVolume;
            }
            source.volume = Motion.MoveTowards(source.volume, station.targetVolume * station.clip.volume * radioMasterVolume, StationFadeSpeed * Clock.Delta);
        }
    }

    void UpdateStatic()
    {
        // Measured from the last change, not from the last frame, so slow turning adds up as well.
        // With the default of 0.014, a turn across the whole dial changes the static about 71
        // times.
        if (MathF.Abs(frequencySmoothed - lastStoredFrequency) >= deadAirFrequencyChangeThreshold)
        {
            lastStoredFrequency = frequencySmoothed;
            deadAirSourceCounter = (deadAirSourceCounter + 1) % StaticCount;
        }
        int sourceIndex = 0;
        foreach (var (source, volume) in deadAirSourcesAndVolumes)
        {
            // The counter is matched to the order of enumeration, which holds because the sources
            // are added once and only their values change.
            float targetVolume = sourceIndex++ == deadAirSourceCounter ? radioMasterVolume * targetDeadAirVolume * volume : 0;
            source.volume = Motion.MoveTowards(source.volume, targetVolume, StaticFadeSpeed * Clock.Delta);
        }
    }

    void AdjustEngineVolume()
    {
        // The needle may rest on a station while the radio is off, so the engine is lowered only
        // if the power is on too.
        bool isPlaying = tunedStation != null && power;
        if (OverworldSounds.main.Exists()) OverworldSounds.main.engineVolumeAdjustment = isPlaying ? 0.9f : 1;
        if (UnderworldSounds.main.Exists()) UnderworldSounds.main.engineVolumeAdjustment = isPlaying ? 0.6f : 1;
    }
}
