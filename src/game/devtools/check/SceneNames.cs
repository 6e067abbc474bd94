using System.Text.RegularExpressions;
using static Clv.CodeNames;

namespace Clv;

/// <summary>The names that are valid within one scene, such as its sounds, conversations and events.</summary>
public sealed partial class SceneNames
{
    readonly string act;
    readonly List<(string name, string source)> raisedEvents = [], eventListeners = [];
    /// <summary>Events that start with one of these end with a number.</summary>
    readonly List<string> numberedEventPrefixes = [];
    /// <summary>Defined by scripts, and available to all scripts of the scene.</summary>
    public readonly HashSet<string> References = [], Functions = [];
    public readonly Dictionary<string, string> Macros = [];
    public readonly StoryNames Story;
    public readonly HashSet<string> Sounds = [], Conversations = [];

    /// <summary>Reads names from the nodes of the loaded scene.</summary>
    public SceneNames(StoryNames story)
    {
        this.Story = story;
        act = GameStateManager.GetActName(Stage.FindAll<GameStateManager>(true).FirstOrDefault()?.currentAct ?? GameStateManager.Act.None);
        foreach (var manager in Stage.FindAll<DialogManager>(true)) Conversations.UnionWith(manager.conversations.Select(document => document.Name));
        foreach (var manager in Stage.FindAll<AudioEventManager>(true)) Sounds.UnionWith(manager.clips.Select(clip => clip.name));
    }

    public void AddDefinitions(TextAsset script)
    {
        foreach (Match match in Definition().Matches(script.Text))
            if (match.Groups[1].Value == "set") Macros[match.Groups[2].Value] = match.Groups[3].Value.Trim('"');
            else (match.Groups[1].Value == "ref" ? References : Functions).Add(match.Groups[2].Value);
    }

    public void Report(string source, string problem) => Story.Report(source, problem);
    public void RequireKnown(string kind, string name, IReadOnlyCollection<string> known, string source) => Story.RequireKnown(kind, name, known, source);
    public void AddCondition(string condition, string source) => Story.AddCondition(condition, act, source);
    public void AddAssignment(string variable, string value, string source) => Story.AddAssignment(variable, value, act, source);
    public void AddAssignments(string changes, string source) => Story.AddAssignments(changes, act, source);
    public void AddReadVariable(string variable, string source) => Story.AddReadVariable(variable, act, source);

    /// <summary>Records the variables that a text contains as "${name}".</summary>
    public void AddPlaceholders(string text, string source)
    {
        foreach (Match match in Placeholder().Matches(text)) AddReadVariable(match.Groups[1].Value, source);
    }

    public void AddRaisedEvents(string events, string source) => raisedEvents.AddRange((events ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(name => (name, source)));
    public void AddNumberedEvents(string prefix) => numberedEventPrefixes.Add(prefix);
    public void AddListener(string name, string source)
    {
        if (!string.IsNullOrEmpty(name)) eventListeners.Add((name, source));
    }

    /// <summary>Reports events without a listener, and listeners whose event is never raised. Called after the whole scene has been read.</summary>
    public void CheckUsage()
    {
        ReportUnmatched("listens to", raisedEvents, eventListeners, Usage.ListensToEvent);
        ReportUnmatched("raises", eventListeners, raisedEvents, Usage.RaisesEvent);
    }

    void ReportUnmatched(string verb, List<(string name, string source)> events, List<(string name, string source)> counterparts, Usage usage)
    {
        var knownEvents = GetTexts(usage, Usage.Other).Concat(counterparts.Select(other => other.name)).ToHashSet();
        // Code also composes names, such as "enter-" and the name of a boat.
        var knownPrefixes = knownEvents.Where(text => text.Length > 2 && text.EndsWith('-')).Concat(numberedEventPrefixes).ToList();
        foreach (var (name, source) in events)
            if (!knownEvents.Contains(name) && !knownPrefixes.Exists(name.StartsWith)) Report(source, $"Nothing {verb} the event \"{name}\"{Spelling.Suggest(name, knownEvents)}");
    }

    [GeneratedRegex(@"^\s*@(set|ref|func)\s+(\S+)\s*(""[^""]*""|\S*)", RegexOptions.Multiline)]
    private static partial Regex Definition();

    [GeneratedRegex(@"\$\{(.*?)\}")]
    private static partial Regex Placeholder();
}
