using Clv;

namespace Ziruvodo;

/// <summary>Map of the mine. Shows the parts that the player has explored, and marks the current position with a red ring.</summary>
public class DavivurMap : VexelBehavior
{
    const string VariablePrefix = "one:davivur-mine-";
    static readonly string[] turntables = ["ab", "cd", "ef"];

    /// <summary>Nodes of the map, with the variables that reveal them: any of these is enough. Spoke A, where the tram starts, is always visible.</summary>
    static readonly (string nodeName, string[] variables)[] parts =
    [
        ("Spoke_B", ["seen-spoke-b", "found-exit"]),
        ("Spoke_C", ["found-recording-stage"]),
        ("Spoke_D", ["seen-spoke-d", "found-tape-player"]),
        ("Spoke_E", ["found-highway"]),
        ("Spoke_F", ["found-broken-track"]),
        ("Turntable_AB", ["seen-turn-ab"]),
        ("Turntable_CD", ["seen-turn-cd", "found-recording-stage", "seen-spoke-d", "found-tape-player"]),
        ("Turntable_EF", ["seen-turn-ef", "found-highway", "found-broken-track"]),
    ];

    Node circlip;

    protected override void Create() => circlip = Find("Cursor/Circlip");
    protected override void OnEnabled() => Layout();

    public void Layout()
    {
        foreach (var (nodeName, variables) in parts) Find(nodeName).IsActive = ZiruvodoUtility.debug || Array.Exists(variables, IsSet);
        if (Find("Cursor/Locations").FindChild(GetLocationName().ToUpperInvariant()) is not { } location) return;
        circlip.LocalPosition = location.LocalPosition;
        circlip.LocalRotation = location.LocalRotation;
    }

    static string GetLocationName()
    {
        string section = GameStateManager.GetGameVar(VariablePrefix + "section").stringValue;
        return section != "turntable" ? section : Array.Find(turntables, rail => IsSet("rail-" + rail)) ?? "";
    }

    static bool IsSet(string variable) => GameStateManager.CheckCondition(VariablePrefix + variable, false);
}
