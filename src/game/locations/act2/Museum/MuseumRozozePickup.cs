namespace Clv;

/// <summary>The end of the museum: the party gathers in the rain, the sky is empty, and something as large as a barn comes down and takes everybody along.</summary>
public class MuseumRozozePickup : VexelBehavior
{
    /// <summary>Where nobody sees who has been carried off.</summary>
    static readonly Vector3 Away = new(0, 1000, 0);
    const float ViewSeconds = 4;
    const float Silence = 30;

    public MuseumRozozeCircling circling;
    /// <summary>The bird that swoops, and the umbrellas that the wind of her wings takes.</summary>
    public Node rozoze, umbrellas;
    /// <summary>Holds still while those whom the other views follow leave.</summary>
    public CameraControl view;
    public CharacterManager ravida, duvo, raverav, hound;
    public Node ravidaPosition, raveravPosition, houndPosition, duvoPosition;
    /// <summary>Seconds of quiet before she comes.</summary>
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

    /// <summary>She goes on until nobody sees her go.</summary>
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

    /// <summary>From now on nobody follows anybody, and nobody steps aside.</summary>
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
        // Whoever is held up is put there in the end: the bird waits for everybody.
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
        // Who quits in the air goes on where she has put them down.
        GameStateManager.SetGameVar("current-scene-name", "RozozeCrashRecovery");
        GameStateManager.Save();
        yield return Wait.Seconds(delayUntilPickup);
        // The next flash is hers.
        MuseumWeather.main.timeout = Silence;
        rozoze.Active = true;
        rozoze.Get<ClipPlayer>().Play("MuseumRozozePickup");
    }

    // ---- what her clip calls

    public void OnLightning()
    {
        // There is only one of her. If she still circles: in this light nobody sees her go.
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
