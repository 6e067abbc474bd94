namespace Clv;

/// <summary>Plays the scene's sounds by name, and shows their captions.</summary>
[Order(-50)]
public class AudioEventManager : VexelBehavior
{
    /// <summary>Clips that <see cref="PlayRandom"/> plays in shuffled order.</summary>
    public class RandomClipSet
    {
        public string key;
        public List<string> clipNames;
        public int index;
    }

    [Singleton] public static AudioEventManager main;
    public List<AudioEventClip> clips = [];
    public float masterVolume = 1;
    public readonly List<PlayingAudioEventClip> playingClips = [];
    public readonly List<RandomClipSet> randomClipSets = [];

    protected override void Create()
    {
        // A scene may have several of these components. The first of them manages the clips of all.
        if (main != this) main.clips.AddRange(clips);
    }

    protected override void Update()
    {
        if (GameStateManager.paused) return;
        for (int i = 0; i < playingClips.Count; i++)
        {
            if (playingClips[i].HasEnded) playingClips.RemoveAt(i--);
            else playingClips[i].Update();
        }
        for (int i = playingClips.Count - 1; i >= 0; i--)
            if (playingClips[i] is { destroyWhenSilent: true, volume: 0 }) RemoveClip(playingClips[i]);
    }

    /// <summary>Returns the playing clip of that name, and starts it if necessary. Null when the table has no such clip.</summary>
    public PlayingAudioEventClip GetClip(string name)
    {
        if (FindPlaying(name) is { } playingClip) return playingClip;
        if (FindEntry(name) is not { } entry)
        {
            DebugManager.Log($"\"{name}\" not found in AudioEventManager", DebugMask.Audio);
            return null;
        }
        playingClip = new PlayingAudioEventClip(entry);
        playingClips.Add(playingClip);
        return playingClip;
    }

    /// <summary>Finds the playing clip of that name. A clip whose source has been reused for another sound has ended, even if it is still in the list.</summary>
    PlayingAudioEventClip FindPlaying(string name) => playingClips.Find(playingClip => playingClip.name == name && playingClip.playingSound.source.Exists());
    AudioEventClip FindEntry(string name) => clips.Find(clip => clip.name == name);

    /// <summary>Plays the clip from the beginning, at this volume without a fade.</summary>
    public void Play(string clipName, float volume)
    {
        if (GetClip(clipName) is not { } playingClip) return;
        var source = playingClip.playingSound.source;
        source.Stop();
        source.time = 0;
        source.Play();
        playingClip.SetVolume(volume);
        ShowCaption(playingClip.eventClip);
    }

    public void Play(string[] clipNames, float volume)
    {
        foreach (string name in clipNames) Play(name, volume);
    }

    /// <summary>Plays the next clip of a shuffled list, which is shuffled again after its last clip.</summary>
    public string PlayRandom(List<string> clipNames, float volume)
    {
        string key = string.Join(",", clipNames);
        var set = randomClipSets.Find(s => s.key == key);
        if (set == null)
        {
            // Shuffle a copy: the order of the caller's list is the key by which this set is found again.
            randomClipSets.Add(set = new RandomClipSet { key = key, clipNames = [.. clipNames] });
            ListUtils.Shuffle(set.clipNames);
        }
        if (set.index < set.clipNames.Count - 1) set.index++;
        else
        {
            ListUtils.Shuffle(set.clipNames);
            set.index = 0;
        }
        string clipName = set.clipNames[set.index];
        Play(clipName, volume);
        return clipName;
    }

    public void FadeIn(string clipName, float speed)
    {
        if (GetClip(clipName) is not { } playingClip)
        {
            LogMissing(clipName);
            return;
        }
        playingClip.FadeIn(speed);
        ShowCaption(playingClip.eventClip);
    }

    public void FadeIn(string[] clipNames, float speed)
    {
        foreach (string name in clipNames) FadeIn(name, speed);
    }

    public void FadeOut(string clipName, float speed, bool destroy = false) => FindPlaying(clipName)?.FadeOut(speed, destroy);

    public void FadeOut(string[] clipNames, float speed, bool destroy = false)
    {
        foreach (string name in clipNames) FadeOut(name, speed, destroy);
    }

    public void FadeTo(string clipName, float target, float speed, bool onlyIfExists = false)
    {
        if (onlyIfExists && FindPlaying(clipName) == null) return;
        if (GetClip(clipName) is { } playingClip) playingClip.FadeTo(target, speed);
        else LogMissing(clipName);
    }

    public void FadeTo(string[] clipNames, float target, float speed, bool onlyIfExists = false)
    {
        foreach (string name in clipNames) FadeTo(name, target, speed, onlyIfExists);
    }

    public void FadeOutAll(float speed, List<string> exceptions = null, bool destroy = false)
    {
        foreach (string name in GetNamesExcept(exceptions)) FadeOut(name, speed, destroy);
    }

    public void FadeInAll(float speed, List<string> exceptions = null)
    {
        foreach (string name in GetNamesExcept(exceptions)) FadeIn(name, speed);
    }

    public void FadeAllTo(float target, float speed, List<string> exceptions = null)
    {
        foreach (string name in GetNamesExcept(exceptions)) FadeTo(name, target, speed);
    }

    string[] GetNamesExcept(List<string> exceptions) => playingClips.Select(playingClip => playingClip.name).Where(name => exceptions?.Contains(name) != true).ToArray();

    public void SetGlobalPitch(float pitch)
    {
        foreach (var playingClip in playingClips) playingClip.playingSound.Pitch = pitch;
    }

    public void SetVolume(string clipName, float volume) => GetClip(clipName)?.SetVolume(volume);

    public void SetPitch(string clipName, float pitch)
    {
        if (GetClip(clipName) is { } playingClip) playingClip.playingSound.Pitch = pitch;
    }

    public float GetPitch(string clipName) => GetClip(clipName)?.playingSound.Pitch ?? 1;

    public void SetPan(string clipName, float pan)
    {
        if (GetClip(clipName) is { } playingClip) playingClip.playingSound.source.pan = pan;
    }

    public void RemoveClip(string clipName)
    {
        if (FindPlaying(clipName) is { } playingClip) RemoveClip(playingClip);
    }

    public void RemoveClip(PlayingAudioEventClip playingClip)
    {
        playingClip.playingSound.Stop();
        playingClips.Remove(playingClip);
    }

    public float GetOriginalClipDuration(string clipName) => FindEntry(clipName).clip.length;
    public float GetClipCurrentTime(string clipName) => GetClip(clipName)?.playingSound.source.time ?? 0;
    public bool ClipIsPlaying(string clipName) => FindPlaying(clipName)?.IsPlaying == true;

    static void LogMissing(string clipName) => Log.Warning("missing clip " + clipName);

    static void ShowCaption(AudioEventClip clip)
    {
        if (!string.IsNullOrEmpty(clip.caption)) Subtitler.main.LocAndShowCaptionAfterDelay(clip.captionDelay, clip.caption, clip.captionTid);
    }
}
