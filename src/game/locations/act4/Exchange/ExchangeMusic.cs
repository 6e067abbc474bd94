namespace Clv;

/// <summary>Fades from the music of the hall to that of the narrow part behind it, by the dinghy's position on its route. After the narrow part there is no music.</summary>
public class ExchangeMusic : VexelBehavior
{
    public Sound sanctuaryMusic, tunnelMusic;
    public float sanctuaryMaxVolume = 0.4f, tunnelMaxVolume = 0.4f;
    /// <summary>Change of volume per second.</summary>
    public float fadeSpeed = 0.1f;
    public SoundSource sanctuarySource, tunnelSource;
    public float targetSanctuaryVolume, targetTunnelVolume;

    protected override void Start()
    {
        sanctuarySource = Play(sanctuaryMusic);
        tunnelSource = Play(tunnelMusic);
    }

    SoundSource Play(Sound music)
    {
        var source = (SoundSource)node.Add(new SoundSource { clip = music, loop = true, volume = 0 });
        AudioManager.main.SetMixerGroup(source);
        source.Play();
        return source;
    }

    void UpdateTargetVolumes()
    {
        float location = ExchangeDinghy.main.location;
        targetSanctuaryVolume = Lerp.EaseInOut(0, 1, location, 0, 0.08f) * Lerp.EaseInOut(1, 0, location, 0.6f, 0.11f);
        targetTunnelVolume = Lerp.EaseInOut(0, 1, location, 0.55f, 0.15f) * Lerp.EaseInOut(1, 0, location, 0.7f, 0.06f);
    }

    protected override void Update()
    {
        UpdateTargetVolumes();
        Fade(fadeSpeed * Clock.Delta);
    }

    public void Snap()
    {
        UpdateTargetVolumes();
        Fade(float.PositiveInfinity);
    }

    void Fade(float maxChange)
    {
        sanctuarySource.volume = Motion.MoveTowards(sanctuarySource.volume, targetSanctuaryVolume * sanctuaryMaxVolume, maxChange);
        tunnelSource.volume = Motion.MoveTowards(tunnelSource.volume, targetTunnelVolume * tunnelMaxVolume, maxChange);
    }
}
