using System.Globalization;

namespace Clv;

public partial class GameStateManager
{
    bool areExpansionsReady;

    /// <summary>The current variables of the active slot, or null.</summary>
    public static OrderedDictionary<string, GameVariable> gameVariables => GlobalPersistentState.saveGame?.gameVariables;

    public static string ParseActName(string name) => name.Split(':')[0];
    public static string ParseVarName(string name) => name.Split(':')[1];

    /// <summary>Adds the current act to the name of a variable without one. Names of expansions stay as they are.</summary>
    public static string QualifyGameVarName(string name)
        => name.Contains(':') || main.conditionExpansions.ContainsKey(name) ? name : main.currentActData.actName + ":" + name;

    /// <summary>Whether a full name can be read: the variable exists, or is temporary.</summary>
    internal static bool IsGameVar(string fullName)
        => gameVariables is { } table && (IsTemporary(fullName) || table.ContainsKey(fullName));

    internal static bool IsTemporary(string fullName) => fullName.StartsWith("temp:", StringComparison.Ordinal);

    /// <summary>Fails unless the name is that of an expansion, an existing variable or a temporary one.</summary>
    public static void ValidateGameVar(string name)
    {
        if (!main.areExpansionsReady) throw new InvalidOperationException($"tried to validate var '{name}' before conditionExpansions are ready.");
        if (gameVariables == null) throw new InvalidOperationException($"tried to validate var '{name}' before gameVariables are ready.");
        if (main.conditionExpansions.ContainsKey(name)) return;
        string fullName = QualifyGameVarName(name);
        if (!IsGameVar(fullName)) throw new KeyNotFoundException($"No such game variable '{fullName}'.");
    }

    /// <summary>Returns the variable itself, not a copy. For "true", "false" and expansions, returns a new one with their value. A temporary variable that was never written is "false".</summary>
    public static GameVariable GetGameVar(string name)
    {
        if (name is "true" or "false") return new GameVariable(name);
        if (main.conditionExpansions.TryGetValue(name, out var expansion)) return new GameVariable(expansion.GetString());
        string fullName = QualifyGameVarName(name);
        ValidateGameVar(fullName);
        return gameVariables.TryGetValue(fullName, out var variable) ? variable : new GameVariable("false");
    }

    /// <summary>"$name" stands for the value of another variable. "+n" and "-n" add to an existing one and subtract from it.</summary>
    public static GameVariable SetGameVar(string name, string value, bool validate = true)
    {
        string fullName = QualifyGameVarName(name);
        if (validate) ValidateGameVar(fullName);
        if (value.StartsWith('$')) value = GetGameVar(value[1..]).stringValue;
        if (!gameVariables.TryGetValue(fullName, out var variable)) variable = new GameVariable("");
        else if (value.StartsWith('+')) value = FormatNumber(unchecked(variable.ToInteger() + ParseAmount(value, "+")));
        else if (value.StartsWith('-')) value = FormatNumber(unchecked(variable.ToInteger() - ParseAmount(value, "-")));
        gameVariables[fullName] = variable;
        variable.stringValue = value;
        EventManager.TriggerEventSafely("refresh-actors");
        EventManager.TriggerEventSafely("gamevar-changed");
        return variable;
    }

    public static GameVariable SetGameVar(string name, bool value, bool validate = true) => SetGameVar(name, value ? "true" : "false", validate);
    /// <summary>A negative number is subtracted from the current value, because it is written with its sign.</summary>
    public static GameVariable SetGameVar(string name, int value, bool validate = true) => SetGameVar(name, FormatNumber(value), validate);

    static int ParseAmount(string value, string sign) => new GameVariable(value.Replace(sign, "")).ToInteger();
    static string FormatNumber(int value) => value.ToString(CultureInfo.InvariantCulture);

    public static void ResetGameVarToDefault(string fullName)
    {
        ValidateGameVar(fullName);
        gameVariables[fullName].stringValue = gameVariables[fullName].defaultValue;
    }

    /// <summary>Sets several variables: "name=value,name=value".</summary>
    public static void ApplyVariableChange(string text)
    {
        if (string.IsNullOrEmpty(text)) return;
        foreach (string item in text.Split(','))
        {
            var sides = item.Split('=');
            if (sides.Length < 2) throw new FormatException($"\"{item}\" sets no variable: write name=value");
            SetGameVar(sides[0], sides[1]);
        }
    }
}
