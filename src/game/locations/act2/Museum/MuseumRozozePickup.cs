namespace Clv;

/// <summary>The end of the museum: the party gathers on the upper floor, and Rozoze carries it away.</summary>
public class MuseumRozozePickup : VexelBehavior
{
    /// <summary>Out of view.</summary>
    static readonly Vector3 HiddenPosition = new(0, 1000, 0);
    const float CameraBlendDuration = 4;
    const float LightningPause = 30;

    public MuseumRozozeCircling circling;
    /// <summary>Rozoze as she swoops down, and the umbrellas that are blown away.</summary>
    public Node rozoze, umbrellas;
    /// <summary>A camera that stays in place while the characters are moved away. The usual camera would follow them.</summary>
    public CameraControl view;
    public CharacterManager ravida, duvo, raverav, hound;
    public Node ravidaPosition, raveravPosition, houndPosition, duvoPosition;
    /// <summary>Seconds until Rozoze's clip starts, once the characters are in position.</summary>
    public float delayUntilPickup = 4;
    public int passengersReady;

    bool hasStarted;

    protected override void Start()
    {
        rozoze.IsActive = umbrellas.IsActive = false;
        EventManager.AddEventListener("stop-rozoze-circling", StopRozozeCircling);
        EventManager.AddEventListener("pre-rozoze-pickup", MoveCharacters);
        EventManager.AddEventListener("rozoze-pickup", Initiate);
    }

    public void StopRozozeCircling() => StartCoroutine(HideCirclingRozoze());

    /// <summary>Removes the circling Rozoze as soon as she is out of view.</summary>
    IEnumerator<Wait> HideCirclingRozoze()
    {
        while (circling.rozozeInView) yield return Wait.Seconds(0.25f);
        circling.node.Position = HiddenPosition;
    }

    public void MoveCharacters()
    {
        StopFollowing();
        foreach (var (character, position) in Passengers) character.MoveTo(position);
    }

    (CharacterManager character, Node target)[] Passengers => [(ravida, ravidaPosition), (raverav, raveravPosition), (hound, houndPosition)];

    /// <summary>Stops the characters from following and avoiding each other.</summary>
    void StopFollowing()
    {
        foreach (var (character, _) in Passengers)
        {
            character.agent.avoidsOthers = false;
            if (character.Get<CharacterCompanion>() is { } companion) companion.enabled = false;
        }
    }

    public void Initiate()
    {
        if (hasStarted) return;
        hasStarted = true;
        passengersReady = 0;
        StopFollowing();
        foreach (var (character, position) in Passengers) StartCoroutine(MoveToPosition(character, position));
        if (view.Exists()) view.Blend(1, CameraBlendDuration);
        Actor.suppressAll = true;
        EventManager.TriggerEvent("umbrella-disable");
        EventManager.TriggerEvent("disable-input");
        Marker.main.Lock();
    }

    IEnumerator<Wait> MoveToPosition(CharacterManager character, Node position)
    {
        // Characters that get stuck are put in their position after a while, because the pickup waits for all of them.
        yield return StartCoroutine(CharacterMovementExtensions.MoveToAndWait(character, position));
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
        // Postpone other lightning: the next flash belongs to Rozoze.
        MuseumWeather.main.timeout = LightningPause;
        rozoze.IsActive = true;
        rozoze.Get<ClipPlayer>().Play("MuseumRozozePickup");
    }

    // ---- clip events

    public void OnLightning()
    {
        // If the circling Rozoze is still there, remove her now: in this flash the player does not notice.
        circling.node.Position = HiddenPosition;
        EventManager.TriggerEvent("rozoze-lightning");
        MuseumWeather.main.TriggerLightning(0, 3, 0, 0.5f);
    }

    public void OnPickupHound()
    {
        HideCharacter(hound);
        TossUmbrellas();
    }

    void TossUmbrellas()
    {
        umbrellas.IsActive = true;
        if (ravida.Get<MuseumCharacterUmbrella>() is not { umbrellaEnabled: true })
            foreach (var renderer in umbrellas.Find("Umbrella1").GetAllInChildren<Renderer>()) renderer.enabled = false;
        foreach (var umbrella in Stage.FindAll<MuseumCharacterUmbrella>()) umbrella.Lose();
        umbrellas.Get<ClipPlayer>().Play("MuseumUmbrellaSpin");
    }

    public void OnPickupRavida()
    {
        AudioManager.main.audioListenerTargetTransform = node;
        HideCharacter(ravida);
    }

    public void OnPickupDuvo() => duvo.node.Position = HiddenPosition;
    public void OnPickupRaverav() => HideCharacter(raverav);

    static void HideCharacter(CharacterManager character)
    {
        character.agent.enabled = false;
        character.node.Position = HiddenPosition;
    }

    public void OnPickupEnd() => StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene("RozozeOverworld"), 4));
}
