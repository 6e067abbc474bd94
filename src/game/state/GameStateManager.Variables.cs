namespace Clv;

public partial class GameStateManager
{
    /// <summary>The live variables of the active slot, or null.</summary>
    public static OrderedDictionary<string, GameVariable> gameVariables => GlobalPersistentState.saveGame?.gameVariables;

    public static GameVariable GetGameVar(string name) => new("false");
    public static GameVariable SetGameVar(string name, string value, bool validate = true) => new(value);
    public static GameVariable SetGameVar(string name, bool value, bool validate = true) => SetGameVar(name, value ? "true" : "false", validate);
    public static GameVariable SetGameVar(string name, int value, bool validate = true)
        => SetGameVar(name, value.ToString(System.Globalization.CultureInfo.InvariantCulture), validate);
    public static void ValidateGameVar(string name) { }
    /// <summary>A name without an act belongs to the current one.</summary>
    public static string QualifyGameVarName(string name) => name;
    public static string ParseActName(string name) => name.Split(':')[0];
    public static string ParseVarName(string name) => name.Split(':')[1];
    public static void ResetGameVarToDefault(string name) { }
    /// <summary>Several writes at once: "name=value,name=value".</summary>
    public static void ApplyVariableChange(string text) { }
}
