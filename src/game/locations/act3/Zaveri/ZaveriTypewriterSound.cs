namespace Clv;

/// <summary>Sounds of the typewriter, with others for the broken machine.</summary>
public class ZaveriTypewriterSound : VexelBehavior
{
    public static ZaveriTypewriterSound main;

    public List<Sound> keySounds = [], glitchKeySounds = [];
    public Sound newlineSound, glitchNewlineSound;
    public float keyVolume = 1, newlineVolume = 1;
    public int lastKeySoundIndex = -1;

    protected override void Create() => main = this;

    protected override void Start()
    {
        EventManager.AddEventListener("typewriter-on-key", OnPlayKey);
        EventManager.AddEventListener("typewriter-on-return", OnPlayReturn);
    }

    /// <summary>Never plays the same sound twice in a row if there is a choice.</summary>
    public void OnPlayKey()
    {
        var sounds = ZaveriSimulation.main.glitched ? glitchKeySounds : keySounds;
        if (sounds.Count == 0) return;
        int index = SharedRandom.Range(0, sounds.Count);
        if (index == lastKeySoundIndex) index = (index + 1) % sounds.Count;
        myAudioSource.PlayOnce(sounds[lastKeySoundIndex = index], keyVolume);
    }

    public void OnPlayReturn() => myAudioSource.PlayOnce(ZaveriSimulation.main.glitched ? glitchNewlineSound : newlineSound, newlineVolume);
}
