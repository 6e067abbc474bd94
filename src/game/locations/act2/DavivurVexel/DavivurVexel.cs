using Clv.UI.Modern;

namespace Clv;

/// <summary>A stop in the tunnels below Davivur: the truck arrives, a conversation starts, and the truck drives on. If the player has chosen to stop, the departure takes longer and the sounds of the mine are heard.</summary>
[Order(50)]
public class DavivurVexel : VexelBehavior
{
    const string ClipName = "DavivurVexelStopAndGo", HasStoppedCondition = "underworld-stopped-at-davivur-vexel", MineTag = "mine-sounds", TruckTag = "truck";
    const float DepartureDuration = 10, LongDepartureDuration = 40;

    public DavivurVexelTruck truck;
    public TextAsset conversation;
    public DialogWindowConfig dialogConfig;
    /// <summary>Factor for the brightness of the truck's hazard lights. Set by this node's clip.</summary>
    public float truckHazardsIntensity;

    /// <summary>The corner where the dialog window covers neither the truck nor the loudspeaker.</summary>
    static WindowLayout LayoutAboveTruck => new() { placement = WindowPlacement.TopRight, normalizedSize = new Vector2(0.45f, 0.54f), normalizedSizeMax = new Vector2(0.45f, 0.54f) };

    /// <summary>Seconds from the end of the conversation until the next scene.</summary>
    public static float CurrentDepartureDuration => GameStateManager.CheckCondition(HasStoppedCondition) ? LongDepartureDuration : DepartureDuration;

    protected override void Start()
    {
        myAnimation.GetRequiredClip(ClipName).Speed = 0.5f;
        EventManager.AddEventListener("start-driving", StartDriving);
        EventManager.TriggerEvent("disable-input");
        AudioManager.SetTagVolume(MineTag, 0);
        GameStateManager.SetGameVar("underworld-saw-davivur-vexel", "true");
    }

    protected override void LateUpdate() => truck.hazardsMultiplier = truckHazardsIntensity;

    // ---- clip events

    public void OnTruckEnter()
    {
        AudioManager.FadeInTag(TruckTag, 2);
        Subtitler.main.LocAndShowCaptionAfterDelay(2, "[diesel engine reverberates]", "Captions.json|37");
    }

    public void OnTruckStop()
    {
        EventManager.TriggerEvent("enable-input");
        myAnimation[ClipName].Speed = 0;
        StartCoroutine(StartConversation());
    }

    public void OnTruckExit() { }

    IEnumerator<Wait> StartConversation()
    {
        yield return new PausableWaitForSeconds(2);
        yield return StartCoroutine(Conversations.Play(conversation, window =>
        {
            if (dialogConfig != null) (window.classic, window.modern) = (dialogConfig.classic, dialogConfig.modern);
            if (Canvas.Width >= DialogWindowOptions.MinWidth) window.modern.regularLayout = LayoutAboveTruck;
        }));
    }

    void StartDriving()
    {
        EventManager.TriggerEvent("disable-input");
        myAnimation[ClipName].Speed = 0.5f;
        float duration = CurrentDepartureDuration;
        if (duration == LongDepartureDuration) StartCoroutine(TimeUtils.Delay(() => AudioManager.FadeInTag(MineTag, 30), 10));
        AudioManager.FadeOutTag(TruckTag, duration / 2);
        StartCoroutine(TimeUtils.Delay(SceneChangeManager.LoadUnderworld, duration));
    }
}
