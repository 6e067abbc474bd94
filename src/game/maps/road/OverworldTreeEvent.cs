using System.Globalization;

namespace Clv;

/// <summary>The truck's breakdown, which happens once, after some miles on the map. It leaves a tree at that position.</summary>
public class OverworldTreeEvent : VexelBehavior
{
    const string DestinationScene = "Breakdown";

    /// <summary>The truck breaks down after this many miles, counted since the map was opened.</summary>
    public float travelDistance = 15;
    public Sound breakdownSound;
    public Node truck;
    public TextAsset breakdownConversation;
    /// <summary>Whether the breakdown is still to come.</summary>
    public bool run = true;
    /// <summary>Marks the position where the truck has broken down.</summary>
    public Node tree;

    protected override void Start()
    {
        if (GameStateManager.CheckCondition("breakdown-happened", false)) run = false;
        EventManager.AddEventListener("end-breakdown-conversation", () => StartCoroutine(TravelToRoadside()));
        if (tree.Exists() && OverworldLocationList.GetBreakdownPosition() is { } position) tree.Position = position;
    }

    protected override void Update()
    {
        if (!run || OverworldTruck.main.relativeOdometer <= travelDistance || DialogManager.main.dialogRunning) return;
        run = false;
        StartCoroutine(BreakDown());
    }

    IEnumerator<Wait> BreakDown()
    {
        EventManager.TriggerEvent("actor-lock");
        Marker.main.Lock();
        Actor.suppressAll = true;
        AudioManager.PlayClip(breakdownSound, false, 1);
        yield return Wait.Seconds(2);
        truck.Get<NavAgent>().ClearPath();
        if (tree.Exists()) tree.Position = truck.Position;
        while (DialogManager.main.dialogRunning) yield return null;
        // A conversation that could not start would never raise this event, and the story would stop here.
        var conversation = DialogManager.main.Conversation(breakdownConversation);
        if (!conversation.Exists())
        {
            EventManager.TriggerEvent("end-breakdown-conversation");
            yield break;
        }
        // Place the Modern window to the side: the truck and the tree are in the middle of the screen.
        var window = DialogWindowConfig.GetFormatDefaults(conversation.format);
        window.modern.regularPlacement = UI.Modern.DialogWindowPlacement.Side;
        window.modern.normalizedSize.X = 0.42f;
        conversation.ConfigureWindow(window);
    }

    IEnumerator<Wait> TravelToRoadside()
    {
        EventManager.TriggerEvent("disable-input");
        yield return Wait.Seconds(1);
        var position = truck.Position;
        GameStateManager.SetGameVar("overworld-location", "breakdown", true);
        GameStateManager.SetGameVar("breakdown-position", string.Format(CultureInfo.InvariantCulture, "|{0},{1},{2}", position.X, position.Y, position.Z), true);
        EventManager.TriggerEvent("overworld-load-scene");
        SceneChangeManager.TravelToScene(DestinationScene);
    }
}
