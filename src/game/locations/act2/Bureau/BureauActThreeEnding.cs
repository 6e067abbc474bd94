namespace Clv;

/// <summary>Controls the Bureau in act 3. Before the visit to the distillery the player is sent back there; afterwards the lights go down, the tugboat arrives and the act ends.</summary>
[Order(50)]
public class BureauActThreeEnding : VexelBehavior
{
    const string Distillery = "Distillery";
    const float Darkening = 15, NarrowestView = 3, ViewSpeed = 0.05f;

    public CharacterManager vodizuv;
    public Node deradoStanding, deradoAgainstBike, vodizuvStandAfterDistillery;
    /// <summary>Dark panels in front of the house, which fade in at the end.</summary>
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
        shadowsRenderer = shadows.Get<Renderer>();
        tugboatCtl = CameraRig.main.controls["Tugboat"];
        if (debugAfterDistillery || GameStateManager.CheckCondition("bureau-returned-to-distillery", false)) AfterDistillery();
        else BeforeDistillery();
        EventManager.AddEventListener("lights-go-down", () => BureauLighting.main.StartTransition(1, Darkening));
        EventManager.AddEventListener("tugboat-appears", () => StartCoroutine(End()));
        EventManager.AddEventListener("warp-back-to-distillery", GoBack);
    }

    void AfterDistillery()
    {
        Darken(0);
        deradoAgainstBike.Active = false;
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

    void BeforeDistillery()
    {
        deradoStanding.Active = shadows.Active = false;
        CameraRig.main.Deactivate("Tugboat");
    }

    void Darken(float alpha) => shadowsRenderer.material.Set("_Alpha", shadowAlpha = alpha);

    static void LetGo()
    {
        Actor.suppressAll = true;
        Marker.main.Lock();
        EventManager.TriggerEvent("disable-input");
    }

    void GoBack()
    {
        LetGo();
        StartCoroutine(TimeUtils.Delay(static () => SceneChangeManager.TravelToScene(Distillery), 4));
    }

    IEnumerator<Wait> End()
    {
        LetGo();
        yield return null;
        panOut = true;
        BureauLighting.main.StartTransition(1, Darkening);
        EventManager.TriggerEvent("start-tugboat-sounds");
        FogHorn(2);
        yield return Wait.Seconds(16);
        EventManager.TriggerEvent("enter-tugboat");
        FogHorn(15);
        yield return Wait.Seconds(19);
        yield return new WaitForUnpause();
        GameStateManager.SetGameVar("act-three-finished", true);
        GameStateManager.Save();
        SceneChangeManager.LoadEndScreen();
        EventManager.TriggerEvent("fade-water-and-motor");
    }

    static void FogHorn(float after) => Subtitler.main.LocAndShowCaptionAfterDelay(after, "[fog horn sounds]", "Captions.json|105");

    protected override void Update()
    {
        if (!panOut) return;
        tugboatCtl.fieldOfView = Maths.AccelerateTowards(tugboatCtl.fieldOfView, NarrowestView, ref fovVelocity, ViewSpeed, ViewSpeed);
        Darken(Motion.MoveTowards(shadowAlpha, 1, Clock.Delta / Darkening));
    }
}
