/*
 * Start turns the saved location into a jump and a floor, then triggers the same event that a
 * later change of floor uses, so nodes and caption are set up in one way. The game variable
 * "museum-floor" is the shared state that IsUpstairs reads. Jumps go through JumpToTransform,
 * which places the party and the cameras but leaves the floor's nodes to the "museum-enter"
 * events.
 */
namespace Clv;

/// <summary>The museum of houses. Returns the party to its last location, and shows only the current floor.</summary>
[Order(50)]
public class Museum : VexelBehavior
{
    /// <summary>
    /// These values are stored in "museum-floor", and IsUpstairs compares with "upper" in its own
    /// condition text, so the two have to change together.
    /// </summary>
    const string LowerFloor = "lower", UpperFloor = "upper";
    /// <summary>Height above which a position is on the upper floor, in metres.</summary>
    const float FloorThreshold = 20;
    /// <summary>Metres between the members of the party, who stand in a line.</summary>
    const float MemberSpacing = 2;

    /// <summary>
    /// Maps the values of "museum-location" to a floor and a jump. The table is static, so each
    /// jump receives the museum as its argument. A new location needs the floor on which its
    /// destination really lies, because the cameras go by height and the nodes by this entry.
    /// </summary>
    static readonly Dictionary<string, (string floor, Action<Museum> jump)> locations = new()
    {
        ["trailer"] = (LowerFloor, m => m.JumpToConstructionTrailer()),
        ["houseboat"] = (LowerFloor, m => m.JumpToHouseboat()),
        ["overpass"] = (LowerFloor, m => m.JumpToOverpass()),
        ["cabin"] = (LowerFloor, m => m.JumpToCabin()),
        ["storm-shelter"] = (LowerFloor, m => m.JumpToStormShelter()),
        ["camper"] = (LowerFloor, m => m.JumpToCamper()),
        ["tent"] = (LowerFloor, m => m.JumpToTent()),
        ["stable"] = (LowerFloor, m => m.JumpToStable()),
        ["doghouse"] = (LowerFloor, m => m.JumpToDoghouse()),
        ["chicken-coop"] = (LowerFloor, m => m.JumpToChickenCoup()),
        ["bird-cage"] = (LowerFloor, m => m.JumpToBirdcage()),
        ["lower-elevator"] = (LowerFloor, m => m.JumpToLower()),
        ["hardware-store"] = (UpperFloor, m => m.JumpToHardwareStore()),
        ["country-home-1"] = (UpperFloor, m => m.JumpToCountryHome1()),
        ["country-home-2"] = (UpperFloor, m => m.JumpToCountryHome2()),
        ["farmhouse"] = (UpperFloor, m => m.JumpToFarmhouse()),
        ["greenhouse"] = (UpperFloor, m => m.JumpToGreenhouse()),
        ["sailboat"] = (UpperFloor, m => m.JumpToSailboat()),
        ["dome-house"] = (UpperFloor, m => m.JumpToDomeHouse()),
        ["rozoze"] = (UpperFloor, m => m.JumpToRozozePickup()),
        ["upper-elevator"] = (UpperFloor, m => m.JumpToUpper()),
    };

    public CharacterManager ravida;
    /// <summary>Nodes that are active only while the party is on that floor.</summary>
    public Node[] lower = [], upper = [];

    protected override void Start()
    {
        string location = GameStateManager.GetGameVar("museum-location").stringValue;
        // On the upper floor an empty location is replaced by the upper elevator. A location that
        // is not in the table causes no jump, and the stored floor stays as it is.
        if (location == "" && IsUpstairs) location = "upper-elevator";
        if (locations.TryGetValue(location, out var savedLocation))
        {
            // Has to come before the event below, which is chosen by IsUpstairs. For "sailboat"
            // the floor becomes "upper" here, whatever was stored before, and so
            // "museum-enter-upper" is triggered.
            GameStateManager.SetGameVar("museum-floor", savedLocation.floor);
            savedLocation.jump(this);
        }
        EventManager.AddEventListener("museum-enter-lower", () => ShowFloor(false, "[muffled thunderstorm and water dripping from roof]", "Captions.json|42"));
        EventManager.AddEventListener("museum-enter-upper", () => ShowFloor(true, "[intense thunderstorm]", "Captions.json|43"));
        // Triggered only after both listeners are added, as ShowFloor would otherwise miss the
        // first event and leave the nodes of both floors as they were.
        EventManager.TriggerEvent(IsUpstairs ? "museum-enter-upper" : "museum-enter-lower");
        // Waits a frame so that listeners added in a later Start also get the event.
        if (IsUpstairs) StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("audio-jump-to-upper")));
    }

    static bool IsUpstairs => GameStateManager.CheckCondition("museum-floor=upper");

    /// <summary>
    /// Switches both lists on every call, so it does not matter which floor was shown before. A
    /// node in both lists follows the upper one, which is set last. The game variable is not
    /// changed here.
    /// </summary>
    void ShowFloor(bool upstairs, string caption, string tid)
    {
        foreach (var floorNode in lower) floorNode.IsActive = !upstairs;
        foreach (var floorNode in upper) floorNode.IsActive = upstairs;
        Subtitler.main.LocAndShowCaptionAfterDelay(2, caption, tid);
    }

    // ---- script methods

    public void JumpToEntrance() => JumpTo("/_JumpEntrance");
    /// <summary>
    /// Like the entrance, the information desk has no entry in the table, so a saved location does
    /// not lead here.
    /// </summary>
    public void JumpToInformationDesk() => JumpTo("/_JumpInformationDesk");
    public void JumpToConstructionTrailer() => JumpTo("/ActorConstructionTrailerLabelStand");
    public void JumpToHouseboat() => JumpTo("/ActorHouseboatLabelStand");
    public void JumpToOverpass() => JumpTo("/ActorOverpassLabelStand");
    public void JumpToCabin() => JumpTo("/ActorCabin1LabelStand");
    public void JumpToStormShelter() => JumpTo("/ActorStormShelterLabelStand");
    public void JumpToCamper() => JumpTo("/ActorCamperLabelStand");
    public void JumpToTent() => JumpTo("/ActorTentLabelStand");
    public void JumpToStable() => JumpTo("/ActorStableLabelStand");
    public void JumpToDoghouse() => JumpTo("/ActorDoghouseLabelStand");
    public void JumpToChickenCoup() => JumpTo("/ActorChickenCoopLabelStand");
    public void JumpToBirdcage() => JumpTo("/ActorBirdcageLabelStand");
    public void JumpToLower() => JumpTo("/_JumpLowerElevator");
    public void JumpToHardwareStore() => JumpTo("/ActorHardwareStoreLabelStand");
    public void JumpToCountryHome1() => JumpTo("/ActorCountryHome1LabelStand");
    public void JumpToCountryHome2() => JumpTo("/ActorCountryHome2LabelStand");
    public void JumpToFarmhouse() => JumpTo("/ActorFarmhouseLabelStand");
    public void JumpToGreenhouse() => JumpTo("/ActorGreenhouseLabelStand");
    public void JumpToSailboat() => JumpTo("/ActorSailboatLabelStand");
    public void JumpToDomeHouse() => JumpTo("/ActorDomeHouseLabelStand");
    public void JumpToRozozePickup() => JumpTo("/_JumpRozozePickup");
    public void JumpToUpper() => JumpTo("/_JumpUpperElevator");

    /// <summary>
    /// Moves nobody: it only passes the event on, and the jump to the pickup is a separate method.
    /// </summary>
    public void RozozePickup() => EventManager.TriggerEvent("rozoze-pickup");

    /// <summary>
    /// The paths name nodes of the scene, so renaming a node there breaks its jump.
    /// </summary>
    void JumpTo(string path) => JumpToTransform(Find(path));

    /// <summary>Moves Ravida to <paramref name="destination"/>, and the rest of the party to a line behind him. Sets up the cameras for that floor.</summary>
    public void JumpToTransform(Node destination)
    {
        ravida.SnapTo(destination, true);
        var party = CharacterCompanion.GetParty(ravida);
        for (int i = 0; i < party.Length; i++)
        {
            // The agent is off while its transform is set, so that it does not steer against the
            // move, and then continues from the new place.
            party[i].agent.enabled = false;
            // Index 0 stands on the destination itself, index 1 is 2 m behind it and index 2 is 4
            // m behind, all facing the same way.
            party[i].agentTransform.SetPositionAndRotation(destination.Position - i * MemberSpacing * destination.Forward, destination.Rotation);
            party[i].agent.enabled = true;
        }
        // The height of the destination decides, not "museum-floor", so this also works for jumps
        // that do not come from Start. Exactly 20 m still counts as the lower floor.
        if (destination.Position.Y > FloorThreshold) MuseumCameraRig.main.SetUpper();
        else MuseumCameraRig.main.SetLower();
        MuseumCameraRig.main.SnapTo(destination);
    }
}
