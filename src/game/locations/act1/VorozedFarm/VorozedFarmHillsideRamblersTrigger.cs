namespace Clv;

/// <summary>Starts the band's song when the player character comes near for the first time. Further up the hill, it sounds thin and distant.</summary>
public class VorozedFarmHillsideRamblersTrigger : VexelBehavior
{
    /// <summary>Clock time up to which the song has its full volume.</summary>
    const float FullVolumeTime = 0.083f;
    /// <summary>Clock time from which the song is silent.</summary>
    const float SilentTime = 0.386f;
    /// <summary>Seconds after which the song is about to end.</summary>
    const float SongDuration = 130;

    public float baseVolume = 0.4f;
    public bool triggered, outro, captionTriggered;
    Reverb reverb;
    HighPassFilter highPass;

    protected override void Create()
    {
        reverb = Get<Reverb>();
        highPass = Get<HighPassFilter>();
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player" || triggered || !GameStateManager.CheckCondition(VorozedFarm.BandPending, false)) return;
        triggered = true;
        myCollider.enabled = false;
        VorozedFarmSounds.main.environmentModifier = 0.5f;
        AudioManager.FadeTagToTarget("truck", 5, 0.25f);
        UpdateSong();
        myAudioSource.Play();
    }

    protected override void Update()
    {
        if (!triggered) return;
        UpdateSong();
        if (outro || myAudioSource.IsPlaying && myAudioSource.time < SongDuration) return;
        // Wait for the current action: it may be the conversation about the band, or the walk there. The song may end meanwhile, and its time is then 0.
        if (Actor.current.Exists()) return;
        outro = true;
        EventManager.TriggerEvent("vorozed-farm-band-outro");
    }

    void UpdateSong()
    {
        if (AudioManager.main.audioListener.OrNull() is { } listener) node.Position = listener.Position;
        float distanceFraction = Math.Clamp((VorozedFarm.main.time - FullVolumeTime) / (SilentTime - FullVolumeTime), 0, 1);
        distanceFraction *= distanceFraction;
        myAudioSource.volume = (1 - distanceFraction) * baseVolume;
        if (!captionTriggered && distanceFraction < 0.5f)
        {
            captionTriggered = true;
            Subtitler.main.LocAndShowCaption("[Vir Uvazozuz Azuvoduv play <i>Down the Long Valley</i>]", "Captions.json|19");
        }
        reverb.dryLevel = -7200 * distanceFraction - 300;
        reverb.wetLevel = 400 * distanceFraction - 400;
        highPass.cutoff = 690 * distanceFraction + 10;
    }
}
