namespace Engine;

/// <summary>Draws what the scene shows.</summary>
public interface IRenderBackend
{
    /// <summary>Draws what a camera sees. Called for each camera, in order, and for the canvases.</summary>
    void Draw(Camera camera, IReadOnlyList<Renderer> visible);
    /// <summary>Draws images on top of everything, in screen pixels.</summary>
    void DrawOnTop(IReadOnlyList<OverlayImage> images);
}

/// <summary>The running scene, and the order of events in a frame.</summary>
public static class Stage
{
    internal static readonly List<Node> roots = [];
    static SceneLoad pendingScene;
    static float physicsTime;

    public static string SceneName { get; private set; } = "";
    public static IReadOnlyList<Node> Nodes => roots;
    /// <summary>Null while nothing has to be drawn, for example in most tests, or while the window is minimised.</summary>
    public static IRenderBackend RenderBackend { get; set; }
    /// <summary>Called by <see cref="Quit"/>, to end the game loop.</summary>
    public static Action QuitRequested { get; set; }
    /// <summary>Returns the action that builds a scene, by the scene's name. By default it reads scene files; tests can replace it.</summary>
    public static Func<string, Action> SceneSource { get; set; } = SceneFiles.GetBuilder;
    /// <summary>Raised after the nodes of the old scene are gone, before the new ones are created.</summary>
    public static event Action SceneLeft;
    /// <summary>Raised when all nodes of the new scene exist, and their behaviours have been created and enabled.</summary>
    public static event Action SceneEntered;

    public static void Quit() => QuitRequested?.Invoke();

    // ---- scenes

    /// <summary>Whether a scene with this name exists and can be read.</summary>
    public static bool HasScene(string name)
    {
        try
        {
            return !string.IsNullOrEmpty(name) && SceneSource(name) != null;
        }
        catch (Exception failure)
        {
            Log.Error(failure.Message);
            return false;
        }
    }

    /// <summary>Loads a scene, which replaces the running one between two frames.</summary>
    public static SceneLoad LoadScene(string name) => PrepareScene(name, false);

    /// <summary>Loads a scene. With <paramref name="hold"/>, it is not entered before <see cref="SceneLoad.Release"/>.</summary>
    public static SceneLoad PrepareScene(string name, bool hold = true)
    {
        var load = new SceneLoad(name) { IsHeld = hold };
        try
        {
            load.build = SceneSource(name);
        }
        catch (Exception failure)
        {
            load.Failure = failure;
        }
        if (load.build == null)
        {
            load.Failure ??= new FileNotFoundException($"There is no scene \"{name}\"{Spelling.Suggest(name, SceneFiles.Names)}");
            Log.Error(load.Failure.Message);
            return load;
        }
        pendingScene = load;
        return load;
    }

    /// <summary>Enters a scene at once. For the start of the game, and for tests.</summary>
    public static bool Enter(string name)
    {
        var load = LoadScene(name);
        if (load.Failure != null) return false;
        Change(pendingScene);
        return true;
    }

    static void Change(SceneLoad load)
    {
        pendingScene = null;
        Clear(false);
        SceneName = load.Name;
        var oldRoots = roots.ToHashSet();
        Lifecycle.Build(load.build);
        var created = roots.Where(n => !oldRoots.Contains(n)).ToList();
        Lifecycle.ActivateBuilt(created);
        load.IsDone = true;
        SceneEntered?.Invoke();
    }

    /// <summary>Lists static fields and content files in advance. Otherwise, this would delay the first scene.</summary>
    public static void Preload()
    {
        StaticFields.Preload();
        _ = Resources.Files;
    }

    /// <summary>Destroys all nodes. Persistent nodes stay, unless <paramref name="all"/> is set.</summary>
    public static void Clear(bool all = true)
    {
        var leavingNodes = roots.Where(n => all || !n.persistent).ToList();
        Lifecycle.DestroyAll(leavingNodes);
        roots.RemoveAll(leavingNodes.Contains);
        Lifecycle.DestroyPending();
        if (all) pendingScene = null;
        StaticFields.ClearDestroyed();
        SceneLeft?.Invoke();
    }

    /// <summary>Builds nodes and then activates them together.</summary>
    public static void Build(Action build)
    {
        var oldRoots = roots.ToHashSet();
        Lifecycle.Build(build);
        Lifecycle.ActivateBuilt(roots.Where(n => !oldRoots.Contains(n)).ToList());
    }

    /// <summary>Removes all nodes, and resets clock, sound and input devices. For tests.</summary>
    public static void Reset()
    {
        Clear();
        Clock.Reset();
        Mixer.Reset();
        Devices.Reset();
        CanvasEvents.IgnoresMouse = false;
        Templates.scene = null;
        physicsTime = 0;
        SceneName = "";
    }

    // ---- update

    public static void Step(float seconds = 1f / 60)
    {
        if (pendingScene is { IsHeld: false }) Change(pendingScene);
        Clock.Frame++;
        Clock.RealDelta = Math.Clamp(seconds, 0.0001f, 0.25f);
        Clock.Delta = Clock.RealDelta * Clock.Scale;
        Clock.RealTime += Clock.RealDelta;
        Clock.Time += Clock.Delta;
        DoubleClicks.Step();

        FrameCallbacks.StartPending();
        physicsTime += Clock.Delta;
        for (int steps = 0; physicsTime >= Clock.Step && steps < 12; steps++)
        {
            physicsTime -= Clock.Step;
            FrameCallbacks.PhysicsStep();
            Physics.Step(Clock.Step);
        }
        // After twelve steps, the rest of a long frame is dropped.
        if (physicsTime >= Clock.Step) physicsTime = 0;
        Navigation.Step(Clock.Delta);
        CanvasEvents.Step();
        FrameCallbacks.Update();
        Coroutines.Step();
        ClipPlayers.Step(Clock.Delta);
        FrameCallbacks.LateUpdate();
        Mixer.Step();
        Draw();
        Coroutines.EndOfFrame();
        Lifecycle.DestroyPending();
        Devices.EndFrame();
    }

    /// <summary>Runs this many seconds, frame by frame.</summary>
    public static void Play(float seconds, float frameDuration = 1f / 60)
    {
        int frames = (int)MathF.Ceiling(seconds / frameDuration - 0.001f);
        for (int i = 0; i < frames; i++) Step(frameDuration);
    }

    static void Draw()
    {
        Cameras.Draw(RenderBackend);
        Immediate.images.Clear();
        FrameCallbacks.DrawOnTop();
        RenderBackend?.DrawOnTop(Immediate.images);
    }

    // ---- queries

    /// <summary>Finds a node by its path from the root: "/A/B" or "A/B". Only finds active nodes, unless <paramref name="inactive"/> is set.</summary>
    public static Node Find(string path, bool inactive = false)
    {
        var steps = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (steps.Length == 0) return null;
        foreach (var node in roots)
        {
            if (node.name != steps[0] || node.IsDestroyed) continue;
            var found = steps.Length == 1 ? node : node.Find(string.Join('/', steps.Skip(1)));
            if (found != null && (inactive || found.IsActiveInScene)) return found;
        }
        return null;
    }

    /// <summary>Finds the first active node with this name, at any depth.</summary>
    public static Node FindAnywhere(string name)
    {
        foreach (var node in GetNodes(false))
            if (node.name == name) return node;
        return null;
    }

    public static Node FindTagged(string tag)
    {
        foreach (var node in GetNodes(false))
            if (node.tag == tag) return node;
        return null;
    }

    public static List<Node> FindAllTagged(string tag) => GetNodes(false).Where(n => n.tag == tag).ToList();

    /// <summary>Returns the nodes of the scene in order, with or without inactive ones.</summary>
    public static IEnumerable<Node> GetNodes(bool inactive = true)
    {
        for (int i = 0; i < roots.Count; i++)
            foreach (var node in roots[i].GetSelfAndDescendants(inactive)) yield return node;
    }

    /// <summary>Finds all components of a type or interface, in scene order; by default only those on active nodes.</summary>
    public static List<T> FindAll<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        for (int i = 0; i < roots.Count; i++) roots[i].Collect(found, inactive);
        return found;
    }

    public static T FindFirst<T>() where T : class
    {
        for (int i = 0; i < roots.Count; i++)
            if (roots[i].GetInChildren<T>(false) is { } found) return found;
        return null;
    }
}

/// <summary>A scene that is being loaded. Coroutines can wait for it.</summary>
public sealed class SceneLoad(string name) : Wait
{
    internal Action build;
    public string Name { get; } = name;
    /// <summary>Whether the scene has to wait for <see cref="Release"/>.</summary>
    public bool IsHeld { get; internal set; }
    public bool IsReady => build != null;
    public bool IsDone { get; internal set; }
    public Exception Failure { get; internal set; }
    public override bool KeepWaiting => Failure == null && !(IsHeld ? IsReady : IsDone);
    public void Release() => IsHeld = false;
}
