namespace Clv;

/// <summary>Plays a random splash sound, but never one with the same index as the last, if there are several.</summary>
public class MuseumParkingSplashSounds : VexelBehavior
{
    public Sound[] runSounds = [], walkSounds = [];
    public int lastPlayedIndex;
    public float volume;

    protected override void Start() => volume = myAudioSource.volume;

    public void PlaySplashSound(Node t, bool run)
    {
        node.Position = t.Position;
        var sounds = run ? runSounds : walkSounds;
        if (sounds.Length == 0) return;
        int index = SharedRandom.Range(0, sounds.Length);
        while (index == lastPlayedIndex && sounds.Length > 1) index = SharedRandom.Range(0, sounds.Length);
        lastPlayedIndex = index;
        myAudioSource.PlayOnce(sounds[index], volume);
    }
}
