namespace Clv;

/// <summary>The scene's sounds by name: scripts start, fade and stop them, and captions come with them.</summary>
[Order(-50)]
public class AudioEventManager : VexelBehavior
{
    public class RandomClipSet
    {
        public string key;
        public List<string> clipNames;
        public int index;
    }

    public static AudioEventManager main;
    public List<AudioEventClip> clips = [];
    public float masterVolume = 1;
    public readonly List<PlayingAudioEventClip> playingClips = [];
    public readonly List<RandomClipSet> randomClipSets = [];

    public PlayingAudioEventClip GetClip(string name) => null;
    public void Play(string clipName, float volume) { }
    public void Play(string[] clipNames, float volume) { }
    public string PlayRandom(List<string> clipNames, float volume) => null;
    public void FadeIn(string clipName, float speed) { }
    public void FadeIn(string[] clipNames, float speed) { }
    public void FadeOut(string clipName, float speed, bool destroy = false) { }
    public void FadeOut(string[] clipNames, float speed, bool destroy = false) { }
    public void FadeTo(string clipName, float target, float speed, bool onlyIfExists = false) { }
    public void FadeTo(string[] clipNames, float target, float speed, bool onlyIfExists = false) { }
    public void FadeOutAll(float speed, List<string> exceptions = null, bool destroy = false) { }
    public void FadeInAll(float speed, List<string> exceptions = null) { }
    public void FadeAllTo(float target, float speed, List<string> exceptions = null) { }
    public void SetGlobalPitch(float pitch) { }
    public void SetVolume(string clipName, float volume) { }
    public void SetPitch(string clipName, float pitch) { }
    public float GetPitch(string clipName) => 1;
    public void SetPan(string clipName, float pan) { }
    public void RemoveClip(string clipName) { }
    public void RemoveClip(PlayingAudioEventClip playing) { }
    public float GetOriginalClipDuration(string clipName) => 0;
    public float GetClipCurrentTime(string clipName) => 0;
    public bool ClipIsPlaying(string clipName) => false;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
    }
}
