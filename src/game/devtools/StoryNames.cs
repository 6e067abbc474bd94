/*
 * Gathers the names a scene's conversations and scripts can refer to, and tells which of those in
 * a text are unknown. The constructor fills the sets once from resource files, the scene's nodes,
 * the assembly's string literals and the scripts themselves. The questions afterwards only read
 * those sets and answer with a message, or with null or an empty sequence if all is well. It has
 * to be built while the scene is loaded, as it asks the stage for its managers.
 */
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Clv;

/// <summary>Every name that conversations and scripts of a scene may use, to find those that are misspelt.</summary>
public partial class StoryNames
{
    /// <summary>
    /// Stands in front of variable names that are written without a prefix.
    /// </summary>
    readonly string act;
    readonly HashSet<string> variables = [], expansions = [];
    public readonly HashSet<string> groups = [], events = [], speakers = [], sounds = [], conversations = [], scenes = [];

    /// <summary>While the nodes of the scene stand, before any of them acts.</summary>
    public StoryNames(IReadOnlyList<TextAsset> scripts)
    {
        act = GameStateManager.GetActName(Stage.All<GameStateManager>(true).FirstOrDefault()?.currentAct ?? GameStateManager.Act.None);
        // The key joins the name of the enclosing element and that of the variable, the same form
        // that Variable builds for its lookup.
        foreach (var variable in Declared("gameVariables", "variable")) variables.Add($"{variable.Parent.Attribute("name").Value}:{variable.Attribute("name").Value}");
        expansions.UnionWith(Declared("ConditionExpansions", "expansion").Select(e => e.Attribute("name").Value));
        groups.UnionWith(Declared("ConditionGroups", "conditionGroup").Select(e => e.Attribute("name").Value));
        speakers.UnionWith(LocSpeakerName.LoadJson(Resources.Find<TextAsset>("SpeakerNames").text).Keys);
        scenes.UnionWith(GameStateManager.LoadManifest().acts.SelectMany(a => a.scenes).Select(s => s.sceneName));
        foreach (var manager in Stage.All<DialogManager>(true)) conversations.UnionWith(manager.conversations.Select(document => document.name));
        foreach (var manager in Stage.All<AudioEventManager>(true)) sounds.UnionWith(manager.clips.Select(clip => clip.name));
        // An event counts as heard if its name is a literal in the code, the value of an event
        // field on a behaviour, or the word after "Listen" in a script.
        events.UnionWith(Literals());
        events.UnionWith(Stage.All<Behaviour>(true).SelectMany(EventsOf));
        events.UnionWith(scripts.SelectMany(script => Listening().Matches(script.text)).Select(match => match.Groups[1].Value));
    }

    static IEnumerable<XElement> Declared(string file, string element) => XDocument.Parse(Resources.Find<TextAsset>(file).text).Descendants(element);

    /// <summary>Whoever listens in code names the event there.</summary>
    static unsafe HashSet<string> Literals()
    {
        var found = new HashSet<string>();
        // Without raw metadata the set stays empty, and events named only in code then count as
        // unknown.
        if (!typeof(StoryNames).Assembly.TryGetRawMetadata(out byte* data, out int length)) return found;
        var reader = new MetadataReader(data, length);
        // Walks the heap of string literals. Offset 0 holds the heap's empty entry, so the walk
        // starts at 1 and ends at the nil handle. Literals of any purpose are included, so a match
        // proves only that the code contains the text.
        for (var at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = reader.GetNextHandle(at)) found.Add(reader.GetUserString(at));
        return found;
    }

    /// <summary>
    /// Only public fields are seen. A field called "eventName" qualifies whatever its type, and a
    /// value that is no string counts as empty. A "doorEvent" with "open,close" yields both names.
    /// </summary>
    static IEnumerable<string> EventsOf(Behaviour behaviour) => behaviour.GetType().GetFields()
        .Where(field => field.FieldType == typeof(string) && field.Name.EndsWith("event", StringComparison.OrdinalIgnoreCase) || field.Name == "eventName")
        .SelectMany(field => (field.GetValue(behaviour) as string ?? "").Split(','));

    [GeneratedRegex(@"\bListen\*?\s+(\S+)")]
    private static partial Regex Listening();

    // ---- questions

    /// <summary>What is wrong with a variable's name, or null.</summary>
    public string Variable(string name)
    {
        name = name.Trim();
        // Condition splits at signs and brackets, which leaves empty pieces, so an empty name has
        // to pass like the constants do.
        if (name is "" or "true" or "false" || name.StartsWith("temp:") || expansions.Contains(name)) return null;
        // In an act "One", "met" becomes "One:met", while "Two:met" stays as it is.
        string full = name.Contains(':') ? name : $"{act}:{name}";
        return variables.Contains(full) ? null : $"There is no variable \"{full}\"{Spelling.Hint(full, variables)}";
    }

    /// <summary>What is wrong with the names in a condition.</summary>
    public IEnumerable<string> Condition(string condition) => (condition ?? "").Split('+', '|', '(', ')')
        .Select(term => Comparison().Split(term.TrimStart('!'))[0]).Select(Variable).Where(problem => problem != null);

    /// <summary>What is wrong with "name=value,name=value".</summary>
    public IEnumerable<string> Changes(string changes) => (changes ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries)
        .Select(change => change.Contains('=') ? Variable(change.Split('=')[0]) : $"\"{change}\" sets no variable").Where(problem => problem != null);

    public IEnumerable<string> Events(string names) => (names ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries)
        .Select(name => Known("event that anybody hears", name, events)).Where(problem => problem != null);

    /// <summary>
    /// The null for a known name is what the filters here and ScriptCheck's Report rely on.
    /// </summary>
    public static string Known(string kind, string name, IReadOnlyCollection<string> known) =>
        known.Contains(name) ? null : $"There is no {kind} called \"{name}\"{Spelling.Hint(name, known)}";

    /// <summary>
    /// Condition keeps what stands before the first match: "gold&gt;=3" gives "gold".
    /// </summary>
    [GeneratedRegex(@"[=<>]|\[")]
    private static partial Regex Comparison();
}
