/*
 * Start picks one of two states: with the debug flag or the saved condition the ending is laid out
 * and its conversation begins, otherwise its props are hidden. After that, events take over: one
 * leads back to the distillery, one dims the lights, and one runs the PlayEnding coroutine. That
 * coroutine sets panOut, which lets Update narrow the tugboat camera's view and fade in the dark
 * panels frame by frame while the timed events go out.
 */
namespace Clv;

/// <summary>Controls the Bureau in act 3. At first, a conversation can send the player back to the distillery. After the return from there, the lights go down, the tugboat arrives and the act ends.</summary>
[Order(50)]
public class BureauActThreeEnding : VexelBehavior
{
    const string DistilleryScene = "Distillery";
    const float DarkeningDuration = 15, MinFieldOfView = 3, ZoomSpeed = 0.05f;

    public CharacterManager vodizuv;
    public Node deradoStanding, deradoAgainstBike, vodizuvStandAfterDistillery;
    /// <summary>Dark panels in front of the house and the organ, which fade in at the end.</summary>
    public Node shadows;
    public bool debugAfterDistillery;
    public Actor endingConversationActor;
    public Node dog, dogEndingPosition;
    public CameraControl tugboatCtl;
    public float fovVelocity;
    public bool panOut;
    public float shadowAlpha;
    public Renderer shadowsRenderer;

    protected override void Start()
    {
        // Has to be fetched before the choice below, because SetUpEnding writes the alpha through
        // this renderer at once.
        shadowsRenderer = shadows.Get<Renderer>();
        tugboatCtl = CameraRig.main.controls["Tugboat"];
        if (debugAfterDistillery || GameStateManager.CheckCondition("bureau-returned-to-distillery", false)) SetUpEnding();
        else HideEnding();
        EventManager.AddEventListener("lights-go-down", () => BureauLighting.main.StartTransition(1, DarkeningDuration));
        EventManager.AddEventListener("tugboat-appears", () => StartCoroutine(PlayEnding()));
        EventManager.AddEventListener("warp-back-to-distillery", ReturnToDistillery);
    }

    void SetUpEnding()
    {
        SetShadowAlpha(0);
        deradoAgainstBike.IsActive = false;
        vodizuv.ClearFollow();
        vodizuv.ClearMove(false);
        vodizuv.SnapTo(vodizuvStandAfterDistillery);
        dog.Position = dogEndingPosition.Position;
        StartCoroutine(TimeUtils.Delay(() =>
        {
            endingConversationActor.Trigger("Talk");
            EventManager.TriggerEvent("disable-save");
        }, 1));
    }

    void HideEnding()
    {
        deradoStanding.IsActive = shadows.IsActive = false;
        CameraRig.main.Deactivate("Tugboat");
    }

    /// <summary>
    /// Keeps the field and the material equal, since Update continues from the field and not from
    /// the material.
    /// </summary>
    void SetShadowAlpha(float alpha) => shadowsRenderer.material.Set("_Alpha", shadowAlpha = alpha);

    static void LockPlayer()
    {
        Actor.suppressAll = true;
        Marker.main.Lock();
        EventManager.TriggerEvent("disable-input");
    }

    void ReturnToDistillery()
    {
        LockPlayer();
        StartCoroutine(TimeUtils.Delay(static () => SceneChangeManager.TravelToScene(DistilleryScene), 4));
    }

    /// <summary>
    /// Counted in seconds from the start, the horn captions are due at 2 and 31 (16 + 15), the boat
    /// is entered at 16 and the act closes at 35 (16 + 19), or later if the game is paused at that
    /// moment.
    /// </summary>
    IEnumerator<Wait> PlayEnding()
    {
        LockPlayer();
        yield return null;
        panOut = true;
        BureauLighting.main.StartTransition(1, DarkeningDuration);
        EventManager.TriggerEvent("start-tugboat-sounds");
        ShowFogHornCaption(2);
        yield return Wait.Seconds(16);
        EventManager.TriggerEvent("enter-tugboat");
        ShowFogHornCaption(15);
        yield return Wait.Seconds(19);
        yield return new WaitForUnpause();
        // Must come before the save, or the saved game would not know that the act is finished.
        GameStateManager.SetGameVar("act-three-finished", true);
        GameStateManager.Save();
        SceneChangeManager.LoadEndScreen();
        EventManager.TriggerEvent("fade-water-and-motor");
    }

    static void ShowFogHornCaption(float delay) => Subtitler.main.LocAndShowCaptionAfterDelay(delay, "[fog horn sounds]", "Captions.json|105");

    protected override void Update()
    {
        if (!panOut) return;
        tugboatCtl.fieldOfView = Maths.AccelerateTowards(tugboatCtl.fieldOfView, MinFieldOfView, ref fovVelocity, ZoomSpeed, ZoomSpeed);
        // Steps of Delta / 15 bring the alpha from 0 to 1 in 15 seconds, so the panels are opaque
        // about a second before "enter-tugboat".
        SetShadowAlpha(Motion.MoveTowards(shadowAlpha, 1, Clock.Delta / DarkeningDuration));
    }
}
