namespace Engine;

/// <summary>A value that a content file assigns to a field of a component, of a record in it, or of a shape and its style.</summary>
public sealed class FieldAssignment
{
    readonly Entry entry;

    public object Owner { get; }
    public Member Member { get; }
    public string Text => entry.Text;
    /// <summary>File and line.</summary>
    public string Source => entry.Location;
    /// <summary>Number of lines above it in its file.</summary>
    public int LineOffset => entry.Line - 1;
    public string Path => entry.File.Path;

    internal FieldAssignment(object owner, Member member, Entry written) => (Owner, Member, entry) = (owner, member, written);
}

/// <summary>Finds mistakes in the content that only one part of the game can recognise, such as unknown variables, events or conversations. Implementations are found by reflection.</summary>
public interface IContentCheck
{
    /// <summary>Called for each scene while all its nodes exist, but before <see cref="Behaviour.Create"/> runs.</summary>
    void CheckScene(string scene, List<string> problems) { }
    /// <summary>Called once after all scenes, for content that belongs to no scene, and for mistakes that only show across scenes.</summary>
    void CheckAll(List<string> problems) { }
}

/// <summary>Reads content as the game would, and collects the mistakes that this logs or that an <see cref="IContentCheck"/> finds.</summary>
public static class ContentCheck
{
    static List<FieldAssignment> assignments;

    /// <summary>All values that files assign in the scene that is being checked.</summary>
    public static IReadOnlyList<FieldAssignment> Assignments => assignments ?? [];
    internal static void Record(object owner, Member member, Entry entry) => assignments?.Add(new FieldAssignment(owner, member, entry));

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
            foreach (string template in Resources.GetNames(typeof(Template)).ToList()) BuildTemporarily("Templates/" + template, () => Templates.Create(template), problems);
            foreach (string scene in SceneFiles.Names)
                BuildTemporarily("Scenes/" + scene, () =>
                {
                    assignments = [];
                    SceneFiles.GetBuilder(scene)();
                    foreach (var check in checks) check.CheckScene(scene, problems);
                }, problems);
            foreach (var check in checks) check.CheckAll(problems);
        }
        finally
        {
            Log.Written -= Listen;
            assignments = null;
        }
        return [.. problems.Distinct()];
    }

    /// <summary>Builds nodes without activating them, and removes them again.</summary>
    static void BuildTemporarily(string source, Action build, List<string> problems)
    {
        Stage.Clear();
        try
        {
            Lifecycle.Build(build);
        }
        catch (Exception failure)
        {
            problems.Add(failure is System.Xml.XmlException ? failure.Message : $"{source}: {failure}");
        }
        Stage.Clear();
    }
}

/// <summary>Finds events of clips that no behaviour handles. Missing nodes and fields are reported as soon as the clips are bound.</summary>
sealed class ClipCheck : IContentCheck
{
    public void CheckScene(string scene, List<string> problems)
    {
        foreach (var player in Stage.FindAll<ClipPlayer>(true))
            foreach (var state in player.States)
                foreach (var e in state.Clip.Events)
                    if (IsUnhandled(e, player.node, state.Clip.Source?.StartsWith("Scenes/") == true))
                        problems.Add($"{state.Clip.Source}: no component of {player.node.Path} has the method \"{e.Method}\" that the clip \"{state.Clip.Name}\" calls");
    }

    /// <summary>A scene's own clips are written for their node, so that a behaviour of this node has to handle the event. For shared clips it is enough if any type of behaviour can.</summary>
    static bool IsUnhandled(ClipEvent e, Node node, bool isOwnClip)
    {
        var argument = e.Text == null ? null : typeof(string);
        var listeners = isOwnClip ? node.GetAll<Behaviour>().Select(b => b.GetType()) : TypeRegistry.All.Where(t => t.IsSubclassOf(typeof(Behaviour)));
        return !listeners.Any(t => Messages.Accepts(t, e.Method, argument));
    }
}
