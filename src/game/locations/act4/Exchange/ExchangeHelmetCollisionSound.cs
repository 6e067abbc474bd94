namespace Clv;

/// <summary>Plays a sound at every second collision of the helmet. The volume depends on the distance of the dinghy.</summary>
public class ExchangeHelmetCollisionSound : VexelBehavior
{
    /// <summary>Location of the dinghy at which the helmet is loudest, from 0 to 1.</summary>
    const float HelmetLocation = 0.09f;
    /// <summary>Distance along the route, from 0 to 1, at which the helmet becomes inaudible.</summary>
    const float AudibleRange = 0.13f;

    public static ExchangeHelmetCollisionSound main;

    public Sound clip;
    public float baseVolume = 0.1f, basePanWidth = 0.3f, proximityFactor = 1;
    public bool collideSoundFlipFlop;
    public List<SoundSource> sources = [];

    protected override void Create()
    {
        sources = node.GetAllInChildren<SoundSource>();
        main = this;
    }

    protected override void Update() => proximityFactor = Math.Clamp(1 - MathF.Abs(ExchangeDinghy.main.location - HelmetLocation) / AudibleRange, 0, 1);

    public void Collide()
    {
        collideSoundFlipFlop = !collideSoundFlipFlop;
        if (!collideSoundFlipFlop || sources.Find(s => !s.IsPlaying) is not { } source) return;
        float width = basePanWidth * proximityFactor;
        source.clip = clip;
        source.pan = SharedRandom.Range(-width, width);
        source.volume = baseVolume * proximityFactor * SharedRandom.Range(0.1f, 1);
        source.pitch = 1 + SharedRandom.Range(-0.05f, 0.05f);
        if (source.node.Get<LowPassFilter>() is { } filter) filter.cutoff = SharedRandom.Range(1200, 22000);
        source.Play();
    }
}
