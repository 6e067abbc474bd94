/*
 * Debug helpers that log a variable, a condition or the suppression of actors and request a
 * resolution, plus a heading with the act and scene in Roman numerals.
 */
namespace Clv;

// Functions for debugging.
public partial class GameStateManager
{
    public static void PrintGameVar(string name) => DebugManager.Log($"{name} --> {GetGameVar(name)}", DebugMask.State);
    public static void PrintCheckCondition(string condition) => DebugManager.Log($"{condition} --> {CheckCondition(condition)}", DebugMask.State);
    public static void ActorSuppressed() => DebugManager.Log("actors supressed: " + Actor.suppressAll, DebugMask.State);
    public static void SetResolution(int x, int y) => Devices.Display.Request(x, y, false);

    public static string GetSceneNumberText() => $"ACT {GetNumeral("act-number")},\nSCENE {GetNumeral("scene-number")}";
    /// <summary>
    /// The names carry no act, so GetGameVar reads them from the current one.
    /// </summary>
    static string GetNumeral(string name) => TextUtils.GetRomanNumeral(GetGameVar(name).ToInteger());
}
