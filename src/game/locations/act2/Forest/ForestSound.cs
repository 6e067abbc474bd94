namespace Clv;

/// <summary>Plays the song and the sounds of the forest. The song gets louder, and the forest quieter, near a musician.</summary>
public class ForestSound : VexelBehavior
{
    /// <summary>Closer than this, in metres, the song is not panned.</summary>
    const float CentredDistance = 5;
    const float CaptionVolume = 0.15f;

    public Sound songClip, forestClip;
    public List<Node> musicians = [];
    public float musicFadeSpeed = 2, ambienceFadeSpeed = 0.25f;
    public float minAmbienceVolume = 0.1f, maxAmbienceVolume = 0.6f, minMusicVolume, maxMusicVolume = 0.8f;
    public float panScale = 0.3f;
    public float maxDistance = 30;
    /// <summary>Distance to the nearest musician, divided by <see cref="maxDistance"/>.</summary>
    public float distance;
    public Node player;
    public PlayingSound songPlayer, forestPlayer;
    public float targetForestVolume, targetSongVolume, targetPan;
    public bool showedSongCaption;

    protected override void Start()
    {
        player = Stage.FindTagged("Player");
        songPlayer = AudioManager.PlayClip(songClip, true, 1);
        forestPlayer = AudioManager.PlayClip(forestClip, true, 1);
        songPlayer.Volume = forestPlayer.Volume = 0;
        StartCoroutine(TimeUtils.Delay(() => Subtitler.main.LocAndShowCaption("[cicadas and nocturnal birds sing]", "Captions.json|48"), 2));
    }

    protected override void Update()
    {
        distance = GetNearestDistance() / maxDistance;
        float clampedDistance = Math.Clamp(distance, 0, 1), nearness = 1 - clampedDistance;
        targetForestVolume = Math.Clamp(clampedDistance * clampedDistance, minAmbienceVolume, maxAmbienceVolume);
        targetSongVolume = Math.Clamp(nearness * nearness, minMusicVolume, maxMusicVolume);
        songPlayer.Volume = Approach(songPlayer.Volume, targetSongVolume, musicFadeSpeed);
        forestPlayer.Volume = Approach(forestPlayer.Volume, targetForestVolume, ambienceFadeSpeed);
        if (songPlayer.source.Exists()) songPlayer.source.pan = Approach(songPlayer.source.pan, targetPan, 0.5f);
        if (showedSongCaption || songPlayer.Volume < CaptionVolume) return;
        showedSongCaption = true;
        Subtitler.main.LocAndShowCaption("[Dez sings <i>Da Devu Vurevod Avez</i>]", "Captions.json|20");
    }

    /// <summary>Returns the distance along the path, which is the x axis. Of two musicians at the same distance the first one determines the pan.</summary>
    float GetNearestDistance()
    {
        float nearest = float.PositiveInfinity, playerX = player.Position.X;
        foreach (var musician in musicians)
        {
            float offset = musician.Position.X - playerX;
            if (MathF.Abs(offset) >= nearest) continue;
            nearest = MathF.Abs(offset);
            targetPan = nearest <= CentredDistance ? 0 : offset > 0 ? panScale : -panScale;
        }
        return nearest;
    }

    static float Approach(float value, float target, float rate) => value + (target - value) * Math.Clamp(rate * Clock.Delta, 0, 1);
}
