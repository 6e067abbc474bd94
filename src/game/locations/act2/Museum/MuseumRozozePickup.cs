namespace Clv;

/// <summary>The end of the museum: the party gathers on the upper floor, and Rozoze carries it away.</summary>
public class MuseumRozozePickup : VexelBehavior
{
    /// <summary>Out of view, for characters that have been carried away.</summary>
    static readonly Vector3 Away = new(0, 1000, 0);
    const float ViewSeconds = 4;
    const float Silence = 30;

    public MuseumRozozeCircling circling;
    /// <summary>Rozoze as she swoops down, and the umbrellas that are blown away.</summary>
    public Node rozoze, umbrellas;
    /// <summary>A camera that stays in place while the characters, whom the other cameras follow, are moved away.</summary>
    public CameraControl view;
    public CharacterManager ravida, duvo, raverav, hound;
    public Node ravidaPosition, raveravPosition, houndPosition, duvoPosition;
    /// <summary>Seconds of silence before Rozoze comes.</summary>
    public float delayUntilPickup = 4;
    public int passengersReady;

    bool gathering;

    protected override void Start()
    {
        rozoze.Active = umbrellas.Active = false;
        EventManager.AddEventListener("stop-rozoze-circling", StopRozozeCircling);
        EventManager.AddEventListener("pre-rozoze-pickup", MoveCharacters);
        EventManager.AddEventListener("rozoze-pickup", Initiate);
    }

    public void StopRozozeCircling() => StartCoroutine(Leave());

    /// <summary>Removes the circling Rozoze as soon as she is out of view.</summary>
    IEnumerator<Wait> Leave()
    {
        while (circling.rozozeInView) yield return Wait.Seconds(0.25f);
        circling.node.Position = Away;
    }

    public void MoveCharacters()
    {
        LetGo();
        foreach (var (who, place) in Passengers) who.MoveTo(place);
    }

    (CharacterManager who, Node place)[] Passengers => [(ravida, ravidaPosition), (raverav, raveravPosition), (hound, houndPosition)];

    /// <summary>Stops the characters from following and avoiding each other.</summary>
    void LetGo()
    {
        foreach (var (who, _) in Passengers)
        {
            who.agent.avoidsOthers = false;
            if (who.Get<CharacterCompanion>() is { } companion) companion.enabled = false;
        }
    }

    public void Initiate()
    {
        if (gathering) return;
        gathering = true;
        passengersReady = 0;
        LetGo();
        foreach (var (who, place) in Passengers) StartCoroutine(Bring(who, place));
        if (view.Exists()) view.Blend(1, ViewSeconds);
        Actor.suppressAll = true;
        EventManager.TriggerEvent("umbrella-disable");
        EventManager.TriggerEvent("disable-input");
        Marker.main.Lock();
    }

    IEnumerator<Wait> Bring(CharacterManager who, Node place)
    {
        // Characters that get stuck are put in their position after a while, because the pickup waits for all of them.
        yield return StartCoroutine(Staging.MoveToAndWait(who, place));
        OnPassengerInPosition();
    }

    void OnPassengerInPosition()
    {
        if (++passengersReady < Passengers.Length) return;
        passengersReady = 0;
        StartCoroutine(Swoop());
    }

    IEnumerator<Wait> Swoop()
    {
        // A player who quits during the flight resumes after the landing.
        GameStateManager.SetGameVar("current-scene-name", "RozozeCrashRecovery");
        GameStateManager.Save();
        yield return Wait.Seconds(delayUntilPickup);
        // No other lightning until then: the next flash belongs to Rozoze.
        MuseumWeather.main.timeout = Silence;
        rozoze.Active = true;
        rozoze.Get<ClipPlayer>().Play("MuseumRozozePickup");
    }

    // ---- clip events

    public void OnLightning()
    {
        // If the circling Rozoze is still there, remove her now: in this flash the player does not notice.
        circling.node.Position = Away;
        EventManager.TriggerEvent("rozoze-lightning");
        MuseumWeather.main.TriggerLightning(0, 3, 0, 0.5f);
    }

    public void OnPickupHound()
    {
        Take(hound);
        TossUmbrellas();
    }

    void TossUmbrellas()
    {
        umbrellas.Active = true;
        if (ravida.Get<MuseumCharacterUmbrella>() is not { umbrellaEnabled: true })
            foreach (var part in umbrellas.Find("Umbrella1").GetAllInChildren<Renderer>()) part.enabled = false;
        foreach (var held in Stage.All<MuseumCharacterUmbrella>()) held.Lose();
        umbrellas.Get<ClipPlayer>().Play("MuseumUmbrellaSpin");
    }

    public void OnPickupRavida()
    {
        AudioManager.main.audioListenerTargetTransform = node;
        Take(ravida);
    }

    public void OnPickupDuvo() => duvo.node.Position = Away;
    public void OnPickupRaverav() => Take(raverav);

    static void Take(CharacterManager who)
    {
        who.agent.enabled = false;
        who.node.Position = Away;
    }

    public void OnPickupEnd() => StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene("RozozeOverworld"), 4));
}
