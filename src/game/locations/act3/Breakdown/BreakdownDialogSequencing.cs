namespace Clv;

/// <summary>Runs the four sections of the scene: waiting at the roadside, two rides on the motorcycle, and the final meeting. A save resumes in the same section.</summary>
public partial class BreakdownDialogSequencing : VexelBehavior
{
    const string SectionVariable = "breakdown-sub-section";
    const string AllPartsDiscussedCondition = "breakdown-bike-talked-about-brake-disc+breakdown-bike-talked-about-headlight+breakdown-bike-talked-about-sidecar";
    /// <summary>Initial position of the camera on the second ride, in turns: ahead of the motorcycle, on Vodizuv's side.</summary>
    const float SecondRideSpin = 0.375f;

    /// <summary>Nodes that <see cref="BreakdownVirtualPlayer"/> follows at the roadside and on the ride. The window of the last conversation on the ride is beside the second one.</summary>
    public Node ravidaPlayerTarget, vodizuvPlayerTarget;
    public CharacterManager raveravManager, ravidaManager;
    public Node raveravRadioPosition, raveravStageFrontPosition, ravidaFinalPosition, raveravFinalPosition;
    /// <summary>Dust behind the motorcycle.</summary>
    public Renderer dustRenderer;
    public TextAsset finalSecondBikeConversation, endConversation;
    public Sound bikePassingClip;
    public float timeToWaitBeforeVodizuv = 15;

    public bool dialogRunning, waitingForVodizuv;
    public float waitingForVodizuvTimer;

    static AudioEventManager Sounds => AudioEventManager.main;

    protected override void Start()
    {
        dialogRunning = waitingForVodizuv = false;
        waitingForVodizuvTimer = 0;
        foreach (var (name, listener) in new (string, Action)[]
        {
            ("end-vodizuv-initial", () => StartCoroutine(MotorcyclePassingRoutine())),
            ("end-first-bike-conversation", OnEndFirstBikeConversation),
            ("end-vodizuv-after-passing", () => StartCoroutine(AfterMotorcyclePassedRoutine())),
            ("end-final-bike-conversation", () => StartCoroutine(AfterMotorcyclePassedRoutine())),
            ("end-second-bike-conversation", OnEndSecondBikeConversation),
            ("bike-passing-conversation-end", () => StartCoroutine(MotorcycleReturnRoutine())),
            ("raverav-goes-to-radio", OnRaveravGoesToRadio),
            ("raverav-goes-stage-front", OnRaveravGoesStageFront),
            ("end-final-conversation", () => StartCoroutine(EndFinalConversationRoutine())),
            ("actor-start-conversation", () => dialogRunning = true),
            ("end-conversation", () => dialogRunning = false),
            ("quarter-turn", () => BreakdownBikeCameraOrigin.main.QuarterTurn()),
        }) EventManager.AddEventListener(name, listener);
        GameStateManager.SetGameVar("breakdown-happened", "true");
        ResumeSection(GameStateManager.GetGameVar(SectionVariable).ToString());
        if (GameStateManager.CheckCondition("temp:breakdown-driveby", false)) StartCoroutine(MotorcyclePassingRoutine());
    }

    void ResumeSection(string section)
    {
        switch (section)
        {
            case "bike1":
                ShowRide();
                Sounds.FadeIn(["motorcycle", "road-noise"], 2);
                Sounds.FadeIn("synthpop", 8);
                EventManager.TriggerEvent("raverav-goes-stage-front");
                break;
            case "bike2":
                BreakdownBikeCameraOrigin.main.Snap(SecondRideSpin);
                ShowRide();
                Sounds.FadeIn(["motorcycle", "road-noise"], 1);
                // Ends the ride, or starts its last conversation, if the saved variables already ask for it.
                OnEndSecondBikeConversation();
                break;
            case "end":
                MovePlayerToRoadside();
                Breakdown.main.SetMainCamera();
                // A resumed game skips the transition that usually starts this sound.
                Sounds.FadeIn("country-road", 1);
                break;
            default:
                Breakdown.main.SetMainCamera();
                MovePlayerToRoadside();
                Sounds.FadeIn("country-road", 0.25f);
                if (GameStateManager.CheckCondition("breakdown-waits", false)) ResumeWaiting();
                break;
        }

        void ShowRide()
        {
            Breakdown.main.SetBikeCamera();
            MovePlayerToMotorcycle();
        }
    }

    void MovePlayerToRoadside()
    {
        var player = BreakdownVirtualPlayer.main;
        if (player.target == vodizuvPlayerTarget) Marker.main.Unlock(false);
        player.target = ravidaPlayerTarget;
    }

    /// <summary>Also locks the marker, because presses during the ride would move the character at the roadside.</summary>
    void MovePlayerToMotorcycle()
    {
        BreakdownVirtualPlayer.main.target = vodizuvPlayerTarget;
        Marker.main.Lock();
    }

    static void SaveSection(string section)
    {
        GameStateManager.SetGameVar(SectionVariable, section);
        GameStateManager.Save();
    }

    static void DisableInput()
    {
        EventManager.TriggerEvent("disable-input");
        Actor.suppressAll = true;
    }

    static void EnableInput()
    {
        Actor.suppressAll = false;
        EventManager.TriggerEvent("enable-input");
    }

    // ---- waiting for the motorcycle

    void OnRaveravGoesToRadio()
    {
        raveravManager.MoveTo(raveravRadioPosition);
        Actor.suppressAll = true;
        EventManager.TriggerEvent("disable-input");
        StartCoroutine(TimeUtils.Delay(() =>
        {
            Actor.suppressAll = false;
            waitingForVodizuv = true;
            EventManager.TriggerEvent("enable-input");
        }, 5));
    }

    /// <summary>Resumes the wait for the motorcycle from a save, with Raverav at the radio.</summary>
    void ResumeWaiting()
    {
        raveravManager.MoveTo(raveravRadioPosition);
        Sounds.Play("cab-radio", 0.5f);
        waitingForVodizuv = true;
    }

    void OnRaveravGoesStageFront() => raveravManager.MoveTo(raveravStageFrontPosition);

    protected override void Update()
    {
        if (!waitingForVodizuv || dialogRunning) return;
        waitingForVodizuvTimer += Clock.Delta;
        if (waitingForVodizuvTimer <= timeToWaitBeforeVodizuv) return;
        waitingForVodizuv = false;
        StartCoroutine(VodizuvArrivalRoutine());
    }

    void OnEndFirstBikeConversation() => StartCoroutine(MotorcyclePassingRoutine());

    void OnEndSecondBikeConversation()
    {
        if (GameStateManager.CheckCondition("breakdown-agreed-to-stop", false)) StartCoroutine(AfterMotorcyclePassedRoutine());
        else if (GameStateManager.CheckCondition(AllPartsDiscussedCondition, false)) StartCoroutine(FinalSecondBikeConversationRoutine());
    }
}
