using System.Text.RegularExpressions;
using static Clv.CodeNames;

namespace Clv;

/// <summary>Names that several scenes share. Records which variables the content reads and sets.</summary>
public sealed partial class StoryNames
{
    const string NeverSet = ":nil";

    readonly List<(string variable, string value, string source)> readVariables = [];
    readonly Dictionary<string, HashSet<string>> assignedValues = [];
    readonly List<string> problems;
    /// <summary>Acts that cannot be started yet.</summary>
    readonly HashSet<string> unwrittenActs;
    public readonly HashSet<string> ConditionGroups, Speakers, Templates;
    /// <summary>All scenes in the manifest, with their acts.</summary>
    public readonly Dictionary<string, string> ActsByScene;

    public StoryNames(List<string> problems)
    {
        this.problems = problems;
        GameVariableValidator.LoadGameVariables();
        ConditionGroups = [.. GameVariableValidator.GetNames("ConditionGroups")];
        Speakers = [.. LocSpeakerName.LoadJson(Resources.Find<TextAsset>("SpeakerNames")).Keys];
        Templates = [.. TemplateBake.LoadJson(Resources.Find<TextAsset>("ScrambleTemplates")).Keys];
        var acts = Manifest.Load(Resources.Find<TextAsset>("Manifest")).acts;
        unwrittenActs = [.. acts.Where(act => act.firstSceneName != "" && !SceneFiles.Exists(act.firstSceneName)).Select(act => act.actName)];
        ActsByScene = acts.SelectMany(act => act.scenes.Select(scene => (scene.sceneName, act.actName))).DistinctBy(entry => entry.sceneName).ToDictionary();
    }

    /// <summary>Some problems already contain their location; <paramref name="source"/> is null for them.</summary>
    public void Report(string source, string problem) => problems.Add(source == null ? problem : $"{source}: {problem}");

    public void RequireKnown(string kind, string name, IReadOnlyCollection<string> known, string source)
    {
        if (!known.Contains(name)) Report(source, $"There is no {kind} called \"{name}\"{Spelling.Suggest(name, known)}");
    }

    // ---- variables

    static string QualifyName(string name, string act) => name.Contains(':') ? name : $"{act}:{name}";

    /// <summary>Reports the first unknown name in a condition, or an unknown variable. Returns whether there is a condition without mistakes.</summary>
    public bool CheckCondition(string condition, string act, string source)
    {
        if (GameVariableValidator.FindError(condition, act) is not { } error) return !string.IsNullOrEmpty(condition);
        string name = QualifyName(Quoted().Match(error).Groups[1].Value, act);
        Report(source, error + Spelling.Suggest(name, [.. GameVariableValidator.gameVariables.Keys]));
        return false;
    }

    public void AddCondition(string condition, string act, string source)
    {
        if (!CheckCondition(condition, act, source)) return;
        foreach (string term in condition.Split(['+', '|', '(', ')'], StringSplitOptions.RemoveEmptyEntries))
        {
            var sides = Comparison().Split(term.TrimStart('!'), 2);
            readVariables.Add((QualifyName(sides[0], act), sides.Length < 2 ? "true" : term.Contains('=') ? sides[1] : null, source));
        }
    }

    /// <summary>Records that the value of a variable is used.</summary>
    public void AddReadVariable(string variable, string act, string source)
    {
        if (CheckCondition(variable, act, source)) readVariables.Add((QualifyName(variable, act), null, source));
    }

    /// <summary>Records that a variable is set. Without a value, it may be set to anything.</summary>
    public void AddAssignment(string variable, string value, string act, string source)
    {
        if (!CheckCondition(variable, act, source)) return;
        string fullName = QualifyName(variable, act);
        if (!assignedValues.TryGetValue(fullName, out var values)) assignedValues[fullName] = values = [];
        values.Add(string.IsNullOrEmpty(value) || value[0] is '$' or '+' or '-' ? null : value);
    }

    /// <summary>Records changes in the form "name=value,name=value".</summary>
    public void AddAssignments(string changes, string act, string source)
    {
        foreach (string change in (changes ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (change.Split('=', 2) is [var name, var value]) AddAssignment(name, value, act, source);
            else Report(source, $"\"{change}\" is not an assignment to a variable");
    }

    /// <summary>Reports variables that are read but never set, and comparisons with values that they never have. Called after all content has been read.</summary>
    public void CheckUsage()
    {
        var setByCode = GetTexts(Usage.SetsVariable, Usage.ChangesVariables).Select(text => text.Split('=')[0]).ToHashSet();
        // Code also composes names, such as "lower-room-song-verse-" and a number.
        string[] prefixes = [.. GetTexts().Where(text => text.Length > 1 && text.EndsWith('-'))];
        foreach (var (variable, value, source) in readVariables)
        {
            string initial = variable.StartsWith("temp:") ? "false" : GameVariableValidator.gameVariables.GetValueOrDefault(variable)?.defaultValue;
            if (initial == null || variable.EndsWith(NeverSet) || setByCode.Contains(variable) || setByCode.Contains(variable[(variable.IndexOf(':') + 1)..])) continue;
            if (!assignedValues.TryGetValue(variable, out var values))
            {
                if (Array.Exists(prefixes, variable[(variable.IndexOf(':') + 1)..].StartsWith)) continue;
                if (initial is "false" or "" && !unwrittenActs.Contains(variable.Split(':')[0])) Report(source, $"Nothing ever sets \"{variable}\"{Spelling.Suggest(variable, assignedValues.Keys)}");
            }
            else if (value != null && value != initial && !values.Contains(null) && !values.Contains(value))
                Report(source, $"\"{variable}\" is never \"{value}\", only {string.Join(", ", values.Select(v => $"\"{v}\""))}");
        }
    }

    [GeneratedRegex("'([^']*)'$")]
    private static partial Regex Quoted();

    [GeneratedRegex(@"=|<|>|\[lt\]|\[gt\]")]
    private static partial Regex Comparison();
}
