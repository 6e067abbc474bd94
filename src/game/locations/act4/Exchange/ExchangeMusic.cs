namespace Clv;

/// <summary>Fades between the music of the hall and that of the tunnel by the dinghy's position on its route. After the tunnel there is no music.</summary>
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

    void Listen()
    {
        float here = ExchangeDinghy.main.location;
        targetSanctuaryVolume = Lerp.EaseInOut(0, 1, here, 0, 0.08f) * Lerp.EaseInOut(1, 0, here, 0.6f, 0.11f);
        targetTunnelVolume = Lerp.EaseInOut(0, 1, here, 0.55f, 0.15f) * Lerp.EaseInOut(1, 0, here, 0.7f, 0.06f);
    }

    protected override void Update()
    {
        Listen();
        Fade(fadeSpeed * Clock.Delta);
    }

    public void Snap()
    {
        Listen();
        Fade(float.PositiveInfinity);
    }

    void Fade(float most)
    {
        sanctuarySource.volume = Motion.MoveTowards(sanctuarySource.volume, targetSanctuaryVolume * sanctuaryMaxVolume, most);
        tunnelSource.volume = Motion.MoveTowards(tunnelSource.volume, targetTunnelVolume * tunnelMaxVolume, most);
    }
}
