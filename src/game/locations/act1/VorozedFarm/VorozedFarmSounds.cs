namespace Clv;

/// <summary>Ambience of the road, the frogs and the owls, which follows the farm's clock, a drone, and music in the house.</summary>
public class VorozedFarmSounds : VexelBehavior
{
    [Singleton] public static VorozedFarmSounds main;

    public Sound roadClip, frogsClip, owlsClip, droneClip, ambientMusic;
    public PlayingSound roadPlayer, frogsPlayer, owlsPlayer, dronePlayer;
    public float roadTargetVolume, frogsTargetVolume, owlsTargetVolume, droneTargetVolume;
    /// <summary>Factor for the sounds outside, which are lowered for the band.</summary>
    public float environmentModifier = 1;
    public bool playDroneSound;

    /// <summary>Two players for the same piece, so that it can start again before its end has faded, and the one that was started last.</summary>
    public PlayingSound musicPlayerA, musicPlayerB, currentMusicPlayer;
    public float musicTargetVolume;
    public float musicReplayOffset = 183;
    public bool playingMusic;
    /// <summary>Whether the piece ends without being started again.</summary>
    public bool wrapupMusic;

    protected override void Start()
    {
        roadPlayer = AudioManager.PlayClip(roadClip, true, 0);
        frogsPlayer = AudioManager.PlayClip(frogsClip, true, 0);
        owlsPlayer = AudioManager.PlayClip(owlsClip, true, 0);
        dronePlayer = AudioManager.PlayClip(droneClip, true, 0);
        EventManager.AddEventListener("vorozed-farm-lightswitch", () =>
        {
            playDroneSound = true;
            AudioEventManager.main.Play("light-switch", 1);
        });
        EventManager.AddEventListener("vorozed-farm-setuptv", () =>
        {
            playDroneSound = false;
            PlayMusic();
        });
    }

    protected override void Update()
    {
        float time = VorozedFarm.main.time;
        roadTargetVolume = time < 0.291f ? 0.1f * environmentModifier : 0;
        frogsTargetVolume = time < 0.5f ? 0.07f * environmentModifier : 0;
        owlsTargetVolume = time is >= 0.291f and < 0.65f ? 0.1f * environmentModifier : 0;
        droneTargetVolume = playDroneSound ? 0.1f : 0;
        AdjustVolume(roadPlayer, roadTargetVolume, 1);
        AdjustVolume(frogsPlayer, frogsTargetVolume, 0.5f);
        AdjustVolume(owlsPlayer, owlsTargetVolume, 1);
        AdjustVolume(dronePlayer, droneTargetVolume, 0.1f);
        if (playingMusic) UpdateMusic();
    }

    static void AdjustVolume(PlayingSound sound, float target, float rate) => sound.Volume = GetAdjustedVolume(sound.Volume, target, rate);
    static float GetAdjustedVolume(float volume, float target, float rate) => volume + (target - volume) * Math.Clamp(rate * Clock.Delta, 0, 1);

    void UpdateMusic()
    {
        musicPlayerA.Volume = musicPlayerB.Volume = GetAdjustedVolume(musicPlayerB.Volume, musicTargetVolume, 0.2f);
        if (!wrapupMusic && currentMusicPlayer.source.time >= musicReplayOffset)
        {
            currentMusicPlayer = currentMusicPlayer == musicPlayerA ? musicPlayerB : musicPlayerA;
            currentMusicPlayer.Stop();
            currentMusicPlayer.Play();
        }
        if (musicPlayerA.Volume >= 0.001f) return;
        musicPlayerA.Stop();
        musicPlayerB.Stop();
        playingMusic = false;
    }

    public void PlayMusic()
    {
        playingMusic = true;
        wrapupMusic = false;
        currentMusicPlayer = musicPlayerA ??= CreateMusicPlayer();
        musicPlayerB ??= CreateMusicPlayer();
        musicPlayerA.Volume = musicPlayerB.Volume = musicTargetVolume = 0.1f;
        musicPlayerA.Play();
    }

    /// <summary>Creates a player with a source of its own, which is not given away while it is silent.</summary>
    PlayingSound CreateMusicPlayer()
    {
        var source = (SoundSource)node.Add(new SoundSource { clip = ambientMusic, group = AudioManager.main.sceneMixerGroup });
        var player = AudioManager.RegisterSound(source, 0.1f);
        player.garbageCollect = false;
        return player;
    }

    public void FadeOutMusic()
    {
        musicTargetVolume = 0;
        wrapupMusic = true;
    }
}
