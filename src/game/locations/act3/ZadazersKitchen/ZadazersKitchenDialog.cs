/*
 * Answers the events of ZadazersKitchenStaging with conversations and keeps input off between
 * them. Start registers the listeners: each of the two start events enables input, sets up the
 * window for its view and plays its text. The events switch-to-doctor and end-scene disable input
 * again, and end-scene leads to MuseumParking after a delay.
 */
namespace Clv;

/// <summary>Plays two conversations, one at the table and one above the dark house, then travels on.</summary>
public class ZadazersKitchenDialog : VexelBehavior
{
    const float TravelDelay = 5;

    public TextAsset zadazerConversationXml, doctorConversationXml;

    protected override void Start()
    {
        // Waits a frame, so that listeners added in other Start methods hear the event too.
        StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("disable-input")));
        // ZadazersKitchenStaging listens to the same event to let the memory go on.
        EventManager.AddEventListener("switch-to-doctor", () => EventManager.TriggerEvent("disable-input"));
        EventManager.AddEventListener("end-scene", () =>
        {
            EventManager.TriggerEvent("disable-input");
            StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene("MuseumParking", noincrement: true), TravelDelay));
        });
        EventManager.AddEventListener("start-zadazer-dialog", () => PlayConversation(zadazerConversationXml, PlaceBesideTable));
        // ZadazersKitchenStaging triggers this once the overview has run its full course.
        EventManager.AddEventListener("start-overview-dialog", () => PlayConversation(doctorConversationXml, PlaceAboveRoof));
        GameStateManager.SetGameVar("act-three-started", "true", true);
    }

    void PlayConversation(TextAsset conversation, Action<DialogWindowConfig> configure)
    {
        EventManager.TriggerEvent("enable-input");
        StartCoroutine(Conversations.Play(conversation, configure));
    }

    static bool IsWide => Devices.Display.Width > Devices.Display.Height;

    static void PlaceBesideTable(DialogWindowConfig window)
    {
        var modern = window.modern;
        (modern.focalPoint.position, modern.focalPoint.size) = (new Vector2(-0.36f, -0.15f), new Vector2(0.78f, 0.4f));
        modern.regularPlacement = IsWide ? DialogWindowPlacement.Side : DialogWindowPlacement.Below;
    }

    /// <summary>The night sky leaves room for the window there.</summary>
    static void PlaceAboveRoof(DialogWindowConfig window)
    {
        var (classic, modern) = (window.classic, window.modern);
        // On a tall or square screen, the classic window keeps its own position, height and arrow.
        if (IsWide) (classic.position, classic.placement, classic.height, classic.arrow) = (new Vector2(0.5f, 0.92f), TextWindow.Placement.Below, 8, false);
        classic.pointsAtSpeakers = true;
        modern.shiftView = false;
        modern.regularPlacement = modern.compactPlacement = DialogWindowPlacement.Above;
    }
}
