namespace Clv;

/// <summary>Starts the band once, when a character comes to the unlocked gate. The deeper the player character is, the more clearly the song comes from the gate.</summary>
public class HotmkGateMusicTrigger : HotmkPresenceVolume
{
    const string BandAppearedVariable = "hotmk-band-appeared";
    /// <summary>Duration of the song, and of the fade-out of the fire's sound, in seconds.</summary>
    const float SongDuration = 200, FireFadeDuration = 6;
    /// <summary>If the player character is below this height, in metres, the song is panned more and more, until it is fully panned this many metres further down.</summary>
    const float PanStartHeight = -3, PanHeightRange = 50;

    public float fadeSpeed = 0.18f;
    public bool triggeredBand, gateActive;
    public float targetVolume, targetPanLevel = 0.5f;
    /// <summary>0: everywhere, 1: from the gate.</summary>
    public float panLevel = 0.5f;
    public Node player;
    float volume;
    Spatialized2DSound spatialSound;

    protected override void Start()
    {
        triggeredBand = GameStateManager.CheckCondition(BandAppearedVariable, false);
        gateActive = GameStateManager.CheckCondition("hotmk-talked-to-donald-and-zari-after-zaveri", false);
        EventManager.AddEventListener("unlock-gate", () => gateActive = true);
        player = Stage.FindTagged("Player");
        spatialSound = Get<Spatialized2DSound>();
    }

    protected override void Update()
    {
        if (haveCharacter && !triggeredBand && gateActive) StartBand();
        targetPanLevel = 0.5f + 0.5f * Math.Clamp((player.Position.Y - PanStartHeight) / -PanHeightRange, 0, 1);
        volume = Motion.MoveTowards(volume, targetVolume, fadeSpeed * Clock.Delta);
        panLevel = Motion.MoveTowards(panLevel, targetPanLevel, fadeSpeed * Clock.Delta);
        myAudioSource.volume = volume * (1 + (spatialSound.calculatedVolume - 1) * panLevel);
        myAudioSource.pan = spatialSound.calculatedPan * panLevel;
    }

    void StartBand()
    {
        triggeredBand = true;
        EventManager.TriggerEvent("band-start");
        myAudioSource.Play();
        targetVolume = 1;
        GameStateManager.SetGameVar(BandAppearedVariable, true);
        AudioManager.FadeOutTag("fire", FireFadeDuration);
        Subtitler.main.LocAndShowCaption("[<i>What the River Keeps</i> plays]", "Captions.json|5");
        StartCoroutine(TimeUtils.Delay(EndBand, SongDuration));
    }

    void EndBand()
    {
        EventManager.TriggerEvent("band-end");
        targetVolume = 0;
    }
}
