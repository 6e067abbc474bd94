using System.Text.RegularExpressions;
using static Clv.CodeNames;

namespace Clv;

/// <summary>The names that are valid within one scene: variables of its act, sounds, conversations and events.</summary>
public sealed partial class SceneNames
{
    readonly string act;
    readonly List<(string name, string where)> raised = [], heard = [];
    /// <summary>Events that start with one of these end with a number.</summary>
    readonly List<string> prefixes = [];
    /// <summary>Defined by scripts, and available to all scripts of the scene.</summary>
    public readonly HashSet<string> references = [], functions = [];
    public readonly Dictionary<string, string> macros = [];
    public readonly StoryNames story;
    public readonly HashSet<string> sounds = [], conversations = [];

    /// <summary>Has to be created while the nodes of the scene exist, before any of them is active.</summary>
    public SceneNames(StoryNames story)
    {
        this.story = story;
        act = GameStateManager.GetActName(Stage.All<GameStateManager>(true).FirstOrDefault()?.currentAct ?? GameStateManager.Act.None);
        foreach (var manager in Stage.All<DialogManager>(true)) conversations.UnionWith(manager.conversations.Select(document => document.name));
        foreach (var manager in Stage.All<AudioEventManager>(true)) sounds.UnionWith(manager.clips.Select(clip => clip.name));
    }

    public void Define(TextAsset script)
    {
        foreach (Match match in Definition().Matches(script.text))
            if (match.Groups[1].Value == "set") macros[match.Groups[2].Value] = match.Groups[3].Value.Trim('"');
            else (match.Groups[1].Value == "ref" ? references : functions).Add(match.Groups[2].Value);
    }

    public void Report(string where, string problem) => story.Report(where, problem);
    public void Know(string kind, string name, IReadOnlyCollection<string> known, string where) => story.Know(kind, name, known, where);
    public void Ask(string condition, string where) => story.Ask(condition, act, where);
    public void Set(string variable, string value, string where) => story.Set(variable, value, act, where);
    public void Change(string changes, string where) => story.Change(changes, act, where);
    public void Read(string variable, string where) => story.Read(variable, act, where);

    /// <summary>Records the variables that a text contains as "${name}".</summary>
    public void ReadIn(string text, string where)
    {
        foreach (Match place in Place().Matches(text)) Read(place.Groups[1].Value, where);
    }

    public void Raise(string events, string where) => raised.AddRange((events ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(name => (name, where)));
    public void RaiseNumbered(string prefix) => prefixes.Add(prefix);
    public void Hear(string name, string where)
    {
        if (!string.IsNullOrEmpty(name)) heard.Add((name, where));
    }

    /// <summary>Reports events without a listener, and listeners whose event is never raised. Called after the whole scene has been read.</summary>
    public void CheckUsage()
    {
        Answer("listens to", raised, heard, Use.Hears);
        Answer("raises", heard, raised, Use.Raises);
    }

    void Answer(string missing, List<(string name, string where)> ones, List<(string name, string where)> others, Use use)
    {
        var known = Texts(use, Use.Other).Concat(others.Select(other => other.name)).ToHashSet();
        // Code also composes names, such as "enter-" and the name of a boat.
        var beginnings = known.Where(text => text.Length > 2 && text.EndsWith('-')).Concat(prefixes).ToList();
        foreach (var (name, where) in ones)
            if (!known.Contains(name) && !beginnings.Exists(name.StartsWith)) Report(where, $"Nothing {missing} the event \"{name}\"{Spelling.Suggest(name, known)}");
    }

    [GeneratedRegex(@"^\s*@(set|ref|func)\s+(\S+)\s*(""[^""]*""|\S*)", RegexOptions.Multiline)]
    private static partial Regex Definition();

    [GeneratedRegex(@"\$\{(.*?)\}")]
    private static partial Regex Place();
}
