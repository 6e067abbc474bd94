namespace Clv;

/// <summary>Runs the scripts of a scene in named threads. The threads run side by side, and each runs its tasks one after another.</summary>
[Order(-50)]
public partial class BlockingManager : VexelBehavior
{
    [Singleton] public static BlockingManager main;

    public bool paused;
    /// <summary>Queued when the scene starts.</summary>
    public List<TextAsset> scripts = [];
    public readonly Dictionary<string, BlockingThread> threads = [];
    public readonly Dictionary<string, BlockingFunction> functions = [];
    public readonly OrderedDictionary<string, string> macros = [];
    public readonly Dictionary<string, Node> references = [];
    public readonly List<BlockingThread> orderedThreads = [];
    /// <summary>The thread for function calls.</summary>
    public string mainThread = "Main";
    /// <summary>The thread that continues while the game is paused.</summary>
    public string menuThread = "Menu";

    readonly List<BlockingThread> steppedThreads = [];

    protected override void Create()
    {
        StateTask.deactivated = Stage.FindAllTagged("Inactive");
        foreach (var node in StateTask.deactivated) node.IsActive = false;
    }

    protected override void Start()
    {
        foreach (var script in scripts) QueueScript(script.Text);
    }

    protected override void Update()
    {
        if (paused) return;
        // Step a copy of the list: a thread that is created meanwhile starts in the next frame.
        steppedThreads.Clear();
        steppedThreads.AddRange(orderedThreads);
        foreach (var thread in steppedThreads)
        {
            thread.Update();
            if (!thread.isEmpty) continue;
            threads.Remove(thread.name);
            orderedThreads.Remove(thread);
        }
    }

    public BlockingThread GetOrCreateThread(string name)
    {
        if (threads.TryGetValue(name, out var thread)) return thread;
        threads[name] = thread = new BlockingThread(name, this);
        orderedThreads.Add(thread);
        return thread;
    }

    public void Interrupt(string thread)
    {
        if (threads.TryGetValue(thread, out var existingThread)) existingThread.Interrupt();
    }

    public void Interrupt()
    {
        foreach (var thread in orderedThreads.ToArray()) thread.Interrupt();
    }

    /// <summary>Finds an active node by its path from the root of the scene, or any node by "name*" if a script has named it. Otherwise null.</summary>
    public new static Node Find(string path) => path.EndsWith('*')
        ? main.references.GetValueOrDefault(path[..^1]).OrNull()
        : TransformUtils.Glob(main.node, "/" + path);

    public void Log(string message, bool noisy = false)
    {
        if (DebugManager.Debug) DebugManager.Log(message, noisy ? DebugMask.Blocking : DebugMask.Generic);
    }

    /// <summary>Also logged outside debug mode: what follows a failed line may never happen.</summary>
    public void LogError(string message) => Engine.Log.Error($"[CLV/{Stage.SceneName}/{DebugMask.Blocking}] {TimeUtils.Elapsed(-1, true)} {message}");

    public void OnDebugThreadCount() =>
        Log($"THREADS: {threads.Count}\n" + string.Concat(orderedThreads.Where(thread => thread.task != null).Select(thread => thread.task.raw + "\n")));
}
