namespace Clv;

/// <summary>Starts the band once, when a character comes to the unlocked gate. The deeper the player is, the more clearly the song comes from the band's position.</summary>
public class HotmkGateMusicTrigger : HotmkPresenceVolume
{
    const string Appeared = "hotmk-band-appeared";
    /// <summary>Duration of the song, and of the fade-out of the fire's sound, in seconds.</summary>
    const float Length = 200, FireFades = 6;
    /// <summary>Below this height, in metres, the song is panned more and more, until it is fully panned this many metres further down.</summary>
    const float High = -3, Deep = 50;

    public float fadeSpeed = 0.18f;
    public bool triggeredBand, gateActive;
    public float targetVolume, targetPanLevel = 0.5f;
    /// <summary>0: everywhere, 1: from the band's position.</summary>
    public float panLevel = 0.5f;
    public Node player;
    float volume;
    Spatialized2DSound place;

    protected override void Start()
    {
        triggeredBand = GameStateManager.CheckCondition(Appeared, false);
        gateActive = GameStateManager.CheckCondition("hotmk-talked-to-donald-and-zari-after-zaveri", false);
        EventManager.AddEventListener("unlock-gate", () => gateActive = true);
        player = Stage.FindTagged("Player");
        place = Get<Spatialized2DSound>();
    }

    protected override void Update()
    {
        if (haveCharacter && !triggeredBand && gateActive) Begin();
        targetPanLevel = 0.5f + 0.5f * Math.Clamp((player.Position.Y - High) / -Deep, 0, 1);
        volume = Motion.MoveTowards(volume, targetVolume, fadeSpeed * Clock.Delta);
        panLevel = Motion.MoveTowards(panLevel, targetPanLevel, fadeSpeed * Clock.Delta);
        myAudioSource.volume = volume * (1 + (place.calculatedVolume - 1) * panLevel);
        myAudioSource.pan = place.calculatedPan * panLevel;
    }

    void Begin()
    {
        triggeredBand = true;
        EventManager.TriggerEvent("band-start");
        myAudioSource.Play();
        targetVolume = 1;
        GameStateManager.SetGameVar(Appeared, true);
        AudioManager.FadeOutTag("fire", FireFades);
        Subtitler.main.LocAndShowCaption("[<i>What the River Keeps</i> plays]", "Captions.json|5");
        StartCoroutine(TimeUtils.Delay(End, Length));
    }

    void End()
    {
        EventManager.TriggerEvent("band-end");
        targetVolume = 0;
    }
}
