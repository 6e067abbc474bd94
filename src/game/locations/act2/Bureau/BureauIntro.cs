namespace Clv;

/// <summary>The opening of act 2: in the dark, Zari reads a card aloud at her desk. Then the scene is loaded again.</summary>
[Order(50)]
public class BureauIntro : VexelBehavior
{
    const string SeenIntroVariable = "bureau-saw-zari-intro";
    /// <summary>Metres by which the camera looks higher in the Modern style.</summary>
    const float ModernViewOffset = 0.6f;

    /// <summary>Follows the player character, and Zari during the opening.</summary>
    public CameraActor cameraActor;
    /// <summary>Zari during the opening, and later at her desk.</summary>
    public Node zariIntro, zariDeskWorker;
    /// <summary>The character in front of Zari's desk: Reradoruvi if Ravida has met him in act 1, otherwise Rick.</summary>
    public Node rick, reradoruvi;
    public TextAsset introConversationFile, interruptionConversationFile;
    public Spatialized2DSound officeAmbienceSpace;

    static bool HasSeenIntro => GameStateManager.CheckCondition(SeenIntroVariable, false);

    protected override void Create()
    {
        // Set this before the game is saved on arrival.
        if (HasSeenIntro) GameStateManager.SetGameVar("act-two-started", true);
        // The opening stays black for longer.
        else if (SceneChangeManager.main.Exists()) SceneChangeManager.main.fadeIn = false;
    }

    protected override void Start()
    {
        rick.IsActive = reradoruvi.IsActive = false;
        if (HasSeenIntro) zariIntro.IsActive = false;
        else StartIntro();
        EventManager.AddEventListener("end-zari-intro", EndIntro);
        EventManager.AddEventListener("zari-interruption", () => StartCoroutine(Interrupt()));
    }

    void StartIntro()
    {
        zariDeskWorker.IsActive = false;
        officeAmbienceSpace.volumeFactor = 0;
        officeAmbienceSpace.UpdateSound();
        StartCoroutine(TimeUtils.DelayOneFrame(() =>
        {
            AudioManager.SetTagVolume("office", 0);
            AudioManager.SetTagVolume("outside", 0);
            EventManager.TriggerEvent("disable-save");
        }));
        // The opening starts in the dark.
        if (BureauLighting.main.Exists()) BureauLighting.main.blend = 1;
        if (Camera.Main?.Get<CameraFader>() is { } fader) fader.StartCoroutine(fader.FadeIn(2));
        Marker.main.Lock();
        CameraRig.main.Blend("ZariIntro", 1, 0);
        // In the Modern style the dialog window is above the characters, in the Classic style below them.
        if (GameSettings.main.epoch == Epoch.Modern) CameraRig.main.controls["ZariIntro"].lookAt.Position += new Vector3(0, ModernViewOffset, 0);
        cameraActor.followerCollider = zariIntro.Get<Collider>();
        cameraActor.SnapToPosition(zariIntro.Position);
        EventManager.TriggerEvent("disable-input");
        AudioManager.main.audioListenerTargetTransform = zariIntro;
        StartCoroutine(TimeUtils.Delay(FadeInOffice, 2));
        StartCoroutine(TimeUtils.Delay(StartConversation, 5));
        (GameStateManager.CheckCondition("one:met-reradoruvi", false) ? reradoruvi : rick).IsActive = true;
    }

    void FadeInOffice()
    {
        AudioManager.FadeInTag("office", 5);
        officeAmbienceSpace.FadeIn(5);
        Subtitler.main.LocAndShowCaptionAfterDelay(1, "[office workers talk indistinctly]", "Captions.json|28");
    }

    void StartConversation()
    {
        Subtitler.main.ClearSound();
        EventManager.TriggerEvent("enable-input");
        StartCoroutine(Conversations.Play(introConversationFile, window => ConfigureWindow(window, 0.1f, 6)));
    }

    void ConfigureWindow(DialogWindowConfig window, float verticalPosition, int rows)
    {
        (window.classic.placement, window.classic.position, window.classic.height) = (TextWindow.Placement.Above, new Vector2(0.5f, verticalPosition), rows);
        var focalPoint = window.modern.focalPoint;
        (focalPoint.target, focalPoint.alsoInView, focalPoint.targetPadding) = (zariIntro, rick.IsActive ? rick : reradoruvi, new Vector2(0, 0.05f));
    }

    /// <summary>Moves the camera back while the lights come on, to show how many desks there are. Then the second conversation starts.</summary>
    IEnumerator<Wait> Interrupt()
    {
        BureauLighting.main.OrNull()?.StartTransition(0, 6);
        CameraRig.main.Blend("ZariInterruption", 1, 10);
        yield return Wait.Seconds(8);
        yield return StartCoroutine(Conversations.Play(interruptionConversationFile, window => ConfigureWindow(window, 0.5f, -1)));
    }

    void EndIntro()
    {
        EventManager.TriggerEvent("disable-input");
        GameStateManager.SetGameVar(SeenIntroVariable, true);
        GameStateManager.Save();
        StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene("Bureau", noincrement: true), 4));
    }
}
