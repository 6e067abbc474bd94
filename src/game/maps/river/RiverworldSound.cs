namespace Clv;

/// <summary>Sounds of the river: water, music, moving rocks where the water is distorted, and a guitar during stories.</summary>
public class RiverworldSound : VexelBehavior
{
    /// <summary>Water with less distortion than this has no sound of moving rocks.</summary>
    const float MinDistortion = 0.2f;
    /// <summary>Seconds in which the sound of the rocks fades out from full distortion.</summary>
    const float RocksFadeDuration = 20;
    /// <summary>Volume of the river's music on the lake, and of the lake's music on the river.</summary>
    const float DistantVolume = 0.3f;
    /// <summary>Pause between two pieces of music during a story, in seconds.</summary>
    const float MusicPause = 3;
    /// <summary>Seconds before a caption appears, at the start of the scene or of a story.</summary>
    const float CaptionDelay = 2;

    // Names in the scene's table of audio events.
    public string lakeMusicClipName = "lake-music", riverMusicClipName = "river-music", raveravSoloMusicClipName = "raverav-solo-music";
    public string rocksFallingClipName = "rocks-falling", rocksMusicClipName = "rocks-music", rocksMusicLowClipName = "rocks-music-low";
    public string waterTextureClipName = "water-texture";
    /// <summary>Music during stories, used in turn. A saved variable counts the clips.</summary>
    public List<string> storytellingMusicClips = [];
    /// <summary>Pitch of the low rock music.</summary>
    public float rocksLow = 1;
    public float distortionLookahead = 0.25f, distortionVolume = 0.5f, slowFadeSpeed = 0.125f;

    public bool dinghy, storyTime;
    public float distortionDamped, distortionSmoothed, distortionVelocity;
    public float storytellingMusicClipTimer;
    public string storytellingMusicClipName = "";

    static AudioEventManager Sounds => AudioEventManager.main;
    public static bool OnLake => RiverworldManager.main.current.OrNull()?.id == "lake";

    protected override void Start()
    {
        EventManager.AddEventListener("start-story", StartStory);
        EventManager.AddEventListener("end-story", EndStory);
        Sounds.FadeIn(waterTextureClipName, slowFadeSpeed);
        dinghy = GameStateManager.CheckCondition("riverworld-boat=dinghy");
        if (dinghy) Sounds.Play(raveravSoloMusicClipName, 0);
        else
        {
            Sounds.FadeIn(OnLake ? lakeMusicClipName : riverMusicClipName, slowFadeSpeed);
            Sounds.Play(OnLake ? riverMusicClipName : lakeMusicClipName, 0);
        }
        Sounds.Play([rocksFallingClipName, rocksMusicClipName, rocksMusicLowClipName], 0);
        Subtitler.main.LocAndShowCaptionAfterDelay(CaptionDelay, "[water sounds and delicate synthesizer music]", "Captions.json|100");
    }

    protected override void Update()
    {
        Sounds.FadeTo(raveravSoloMusicClipName, dinghy ? 1 : 0, slowFadeSpeed);
        Sounds.FadeTo(lakeMusicClipName, dinghy ? 0 : OnLake ? 1 : DistantVolume, slowFadeSpeed);
        Sounds.FadeTo(riverMusicClipName, dinghy ? 0 : OnLake ? DistantVolume : 1, slowFadeSpeed);
        UpdateRocks();
        storytellingMusicClipTimer = TimeUtils.CountDown(storytellingMusicClipTimer);
        if (storyTime && storytellingMusicClipTimer == 0) ChooseStoryMusic();
    }

    /// <summary>The rocks become audible before the boat reaches distorted water, and fade out slowly behind it.</summary>
    void UpdateRocks()
    {
        var river = RiverworldManager.main;
        float distortion = OnLake ? 0 : river.GetDistortionAt(river.boat.location + distortionLookahead);
        if (distortion < MinDistortion) distortion = 0;
        distortionDamped = Motion.MoveTowards(MathF.Max(distortionDamped, distortion), 0, Clock.Delta / RocksFadeDuration);
        distortionSmoothed = Maths.DampedSpring(distortionSmoothed, distortionDamped, ref distortionVelocity, 1);
        float volume = distortionSmoothed * distortionVolume;
        Sounds.SetVolume(rocksFallingClipName, volume);
        Sounds.SetVolume(rocksMusicClipName, volume);
        Sounds.SetVolume(rocksMusicLowClipName, 2 * volume);
        Sounds.SetPitch(rocksMusicLowClipName, rocksLow);
    }

    void StartStory()
    {
        if (storytellingMusicClips.Count == 0) return;
        ChooseStoryMusic();
        storyTime = true;
        Subtitler.main.LocAndShowCaptionAfterDelay(CaptionDelay, "[slow acoustic guitar music]", "Captions.json|101");
    }

    void EndStory()
    {
        storyTime = false;
        Sounds.FadeOut(storytellingMusicClipName, 0.5f, true);
    }

    void ChooseStoryMusic()
    {
        const string CounterVariable = "riverworld-storytelling-playlist-counter";
        int playlistIndex = GameStateManager.GetGameVar(CounterVariable).ToInteger();
        GameStateManager.SetGameVar(CounterVariable, "+1");
        storytellingMusicClipName = storytellingMusicClips[Maths.Mod(playlistIndex, storytellingMusicClips.Count)];
        Sounds.FadeIn(storytellingMusicClipName, 0.25f);
        storytellingMusicClipTimer = Sounds.GetOriginalClipDuration(storytellingMusicClipName) + MusicPause;
    }
}
