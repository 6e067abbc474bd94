/*
 * Plays both versions at once on two sources that it adds itself, and sets their volumes every
 * frame from one distance fraction. If the node has a panner, its pan and volume are applied on
 * top.
 */
namespace Clv;

/// <summary>Crossfades between a dry version of a sound nearby and one with reverb far away, by the distance to the listener.</summary>
public class CrossfadeSourcesByDistance : VexelBehavior
{
    public float minDistance, maxDistance;
    public float baseVolume, dryMinVolume, dryMaxVolume, wetMinVolume, wetMaxVolume;
    public Sound dryClip, wetClip;
    public bool loop, playOnStart;
    /// <summary>1 is near, 0 is far.</summary>
    public float crossfaderPosition;
    SoundSource drySource, wetSource;
    PanSoundByScreenPosition panner;

    protected override void Create()
    {
        drySource = CreateSource(dryClip);
        wetSource = CreateSource(wetClip);
        panner = Get<PanSoundByScreenPosition>();
    }

    SoundSource CreateSource(Sound clip)
    {
        var source = Add<SoundSource>();
        source.group = AudioManager.main.OrNull()?.sceneMixerGroup;
        source.loop = loop;
        source.clip = clip;
        return source;
    }

    protected override void Start()
    {
        if (playOnStart) PlayClips();
    }

    public void PlayClips()
    {
        // Sets volume and pan for the current distance first, so that the sources do not start
        // with stale values.
        Update();
        drySource.Play();
        wetSource.Play();
    }

    public void PlayClips(Sound dry, Sound wet, bool loop)
    {
        drySource.clip = dry;
        wetSource.clip = wet;
        drySource.loop = wetSource.loop = loop;
        // On an inactive node only the clips and looping are changed, and playback needs another
        // call.
        if (node.IsActiveInScene) PlayClips();
    }

    protected override void Update()
    {
        float distanceFraction = SoundDistance.Normalize(SoundDistance.ToListener(node.Position), minDistance, maxDistance);
        crossfaderPosition = 1 - distanceFraction;
        // With baseVolume 0.8, both ranges from 0 to 1 and a distance fraction of 0.25, dry gets
        // 0.6 and wet 0.2.
        drySource.volume = baseVolume * (dryMinVolume + crossfaderPosition * (dryMaxVolume - dryMinVolume));
        wetSource.volume = baseVolume * (wetMinVolume + distanceFraction * (wetMaxVolume - wetMinVolume));
        if (!panner.Exists()) return;
        foreach (var source in (ReadOnlySpan<SoundSource>)[drySource, wetSource])
        {
            source.pan = panner.calculatedPan;
            // Multiplying does not build up over frames, because both volumes were assigned afresh
            // above.
            source.volume *= panner.calculatedVolume;
        }
    }
}
