namespace Clv;

/// <summary>Plays a random sniffing sound at the event "hound-sniff".</summary>
public class OrrinTesksVanDogSniffSound : VexelBehavior
{
    public List<Sound> sniffSounds = [];

    protected override void Start() => EventManager.AddEventListener("hound-sniff", Sniff);

    void Sniff()
    {
        var source = Get<SoundSource>();
        source.clip = sniffSounds[SharedRandom.Range(0, sniffSounds.Count)];
        source.Play();
    }
}
