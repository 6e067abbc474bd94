namespace Engine;

/// <summary>What a scene file has written into a field of a component, or of a record within one.</summary>
public sealed class FieldAssignment
{
    readonly Entry entry;

    public object Owner { get; }
    public Member Member { get; }
    public string Text => entry.Text;
    /// <summary>File and line.</summary>
    public string Source => entry.Where;
    /// <summary>How many lines stand before it in its file.</summary>
    public int LineOffset => entry.Line - 1;
    public string Path => entry.File.Path;

    internal FieldAssignment(object owner, Member member, Entry written) => (Owner, Member, entry) = (owner, member, written);
}

/// <summary>Finds mistakes in content/ that only its owner can see: unknown variables, events, conversations. Whoever implements it is found by type.</summary>
public interface IContentCheck
{
    /// <summary>Called for each scene while all its nodes stand and nothing of it has been created yet.</summary>
    void CheckScene(string scene, List<string> problems) { }
    /// <summary>Called once, after all scenes: for what belongs to none, or shows only in all of them together.</summary>
    void CheckAll(List<string> problems) { }
}

/// <summary>Reads all of content/ as the game would, and tells everything that is wrong with it, by file and line.</summary>
public static class ContentCheck
{
    static List<FieldAssignment> settings;

    /// <summary>What the files of the scene have set that is being checked.</summary>
    public static IReadOnlyList<FieldAssignment> Assignments => settings ?? [];
    internal static void Note(object owner, Member member, Entry written) => settings?.Add(new FieldAssignment(owner, member, written));

    public static List<string> Run()
    {
        var problems = new List<string>();
        void Listen(LogKind kind, string text)
        {
            if (kind != LogKind.Info) problems.Add(text);
        }

        var checks = TypeRegistry.All.Where(t => typeof(IContentCheck).IsAssignableFrom(t) && !t.IsAbstract)
            .Select(t => (IContentCheck)Activator.CreateInstance(t, true)).ToList();
        Log.Written += Listen;
        try
        {
            Resources.ReadAll();
            foreach (string template in Resources.Names(typeof(Template)).ToList()) Try("Templates/" + template, () => Templates.Make(template), problems);
            foreach (string scene in SceneFiles.Names)
                Try("Scenes/" + scene, () =>
                {
                    settings = [];
                    SceneFiles.Builder(scene)();
                    foreach (var check in checks) check.CheckScene(scene, problems);
                }, problems);
            foreach (var check in checks) check.CheckAll(problems);
        }
        finally
        {
            Log.Written -= Listen;
            settings = null;
        }
        return [.. problems.Distinct()];
    }

    /// <summary>Puts nodes together without waking them, and takes them away again.</summary>
    static void Try(string what, Action build, List<string> problems)
    {
        Stage.Clear();
        try
        {
            Lifecycle.Build(build);
        }
        catch (Exception failure)
        {
            problems.Add(failure is System.Xml.XmlException ? failure.Message : $"{what}: {failure}");
        }
        Stage.Clear();
    }
}

/// <summary>Clips name nodes, fields and operations: binding them reports what is missing.</summary>
sealed class ClipCheck : IContentCheck
{
    public void CheckScene(string scene, List<string> problems)
    {
        foreach (var player in Stage.All<ClipPlayer>(true))
            foreach (var state in player.States)
                foreach (var e in state.clip.events)
                    if (IsMissed(e, player.node, state.clip.source?.StartsWith("Scenes/") == true))
                        problems.Add($"{state.clip.source}: nobody on {player.node.Path} has the operation \"{e.Method}\" that \"{state.clip.name}\" calls");
    }

    /// <summary>A scene's own clips are written for their node. Those that all share may call what only some can hear, but somebody must.</summary>
    static bool IsMissed(ClipEvent e, Node node, bool own)
    {
        var argument = e.Text == null ? null : typeof(string);
        var listeners = own ? node.GetAll<Behaviour>().Select(b => b.GetType()) : TypeRegistry.All.Where(t => t.IsSubclassOf(typeof(Behaviour)));
        return !listeners.Any(t => Messages.Accepts(t, e.Method, argument));
    }
}
