/*
 * Start picks the party order and the entry point from saved progress or from the debug fields,
 * then snaps each character to the matching node. Leadership is assigned in two steps: the camera
 * gets its player at once, because placement schedules a camera snap that reads it, while
 * SetLeader sets the marker, tags and follow chain one frame later.
 */
namespace Clv;

/// <summary>Places the party at one of five entry points, and decides who leads it.</summary>
public class HotmkCharacterPositioner : VexelBehavior
{
    public enum DebugPosition { BrokenBridge, FixedBridge, Donald, Zaveri, ZaveriEnding }
    public enum DebugParty { RaveravLed, RavidaLed }

    /// <summary>Each party with its leader first.</summary>
    public List<CharacterManager> ravidaLeaderParty = [], raveravLeaderParty = [];
    /// <summary>Positions at each entry point, in the order of the party.</summary>
    public List<Node> brokenBridge = [], fixedBridge = [], donald = [], zaveri = [], zaveriEnding = [];
    public bool debug;
    public DebugPosition debugPosition;
    public DebugParty debugParty;

    static HotmkCamera HallCamera => HotmkCamera.main;

    protected override void Start()
    {
        EventManager.AddEventListener("unlock-gate", () => Marker.main.Unlock());
        // The debug fields take effect only when DebugManager.Debug is on too; otherwise saved
        // progress decides.
        bool isDebug = debug && DebugManager.Debug;
        bool raveravLeads = isDebug ? debugParty == DebugParty.RaveravLed : IsMet("distillery-completed-graveyard");
        var party = raveravLeads ? raveravLeaderParty : ravidaLeaderParty;
        HallCamera.player = party[0];
        PlaceParty(party, isDebug ? GetDebugEntryPoint() : GetEntryPoint());
        StartCoroutine(TimeUtils.DelayOneFrame(() => SetLeader(party)));
    }

    string GetDebugEntryPoint()
    {
        // Waits a frame so that components which register their unlock-gate listener in Start,
        // such as HotmkGates, receive the event.
        if (debugPosition == DebugPosition.FixedBridge) StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("unlock-gate")));
        return debugPosition switch
        {
            DebugPosition.FixedBridge => "fixed-bridge",
            DebugPosition.Donald => "donald",
            DebugPosition.Zaveri => "zaveri",
            DebugPosition.ZaveriEnding => "zaveri-ending",
            _ => "broken-bridge",
        };
    }

    static string GetEntryPoint()
    {
        string entryPoint = GameStateManager.GetGameVar("hotmk-entry-point").stringValue;
        // A stored "zaveri" becomes "zaveri-ending" once the full simulation has been played,
        // until the talk that follows it has happened. Other values pass through unchanged.
        bool isEnding = entryPoint == "zaveri" && IsMet("zaveri-played-full") && IsMet("!hotmk-talked-to-donald-and-zari-after-zaveri");
        return isEnding ? "zaveri-ending" : entryPoint;
    }

    void PlaceParty(List<CharacterManager> party, string entryPoint)
    {
        switch (entryPoint)
        {
            case "fixed-bridge":
                MovePartyTo(party, fixedBridge);
                break;
            // Starts zoomed in and eases out, since the target is already 0. The "zaveri" case
            // instead holds the zoom until the target is set to 0, as at the end of a
            // conversation.
            case "donald":
                (HallCamera.closeup, HallCamera.closeupTarget) = (1, 0);
                MovePartyTo(party, donald);
                break;
            case "zaveri":
                HallCamera.closeup = HallCamera.closeupTarget = 1;
                MovePartyTo(party, zaveri);
                break;
            case "zaveri-ending":
                // The listener registered in Start releases this lock when unlock-gate fires.
                Marker.main.Lock();
                MovePartyTo(party, zaveriEnding);
                StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("walk-disable-roberta")));
                break;
            default:
                MovePartyTo(party, brokenBridge);
                break;
        }
    }

    public void MovePartyTo(List<CharacterManager> party, List<Node> locations)
    {
        // Needs at least as many locations as characters, otherwise the index throws; surplus
        // nodes are ignored.
        for (int i = 0; i < party.Count; i++) party[i].SnapTo(locations[i]);
        StartCoroutine(TimeUtils.DelayFrames(HallCamera.SnapToPlayer, 2));
    }

    /// <summary>Makes the first character the player character. Each of the others follows the one before.</summary>
    static void SetLeader(List<CharacterManager> party)
    {
        var leader = party[0];
        Marker.main.characterAgent = leader.characterAgent;
        HallCamera.player = leader;
        leader.node.tag = "Player";
        leader.Get<CharacterCompanion>().target = null;
        leader.ClearFollow();
        // Builds a chain: with three characters, 1 follows 0 and 2 follows 1. The leader's own
        // target is cleared above, so the chain has a free head.
        for (int i = 1; i < party.Count; i++)
        {
            party[i].node.tag = "Untagged";
            party[i].Get<CharacterCompanion>().target = party[i - 1];
            party[i].Follow(party[i - 1]);
        }
    }
}
