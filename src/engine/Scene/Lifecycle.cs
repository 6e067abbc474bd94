namespace Engine;

/// <summary>Creates, activates, deactivates and destroys nodes and components in the right order.</summary>
static class Lifecycle
{
    static long sequence;
    static readonly List<IDestroyable> dying = [];
    /// <summary>Set while a scene or template is being built: no behaviour is created until all of it exists.</summary>
    public static bool isBuilding;

    public static void Added(Component c)
    {
        if (c is Behaviour b)
        {
            b.sequence = ++sequence;
            b.type = BehaviourType.Of(b.GetType());
        }
        if (!isBuilding && c.node.activeInScene) Begin([c]);
    }

    /// <summary>Updates a node and its descendants after it may have become active or inactive.</summary>
    public static void Activity(Node node)
    {
        if (isBuilding) return;
        bool active = node.Active && !node.IsDestroyed && (node.Parent?.activeInScene ?? true);
        if (node.activeInScene == active) return;
        var changed = new List<Node>();
        Spread(node, active, changed);
        var components = new List<Component>();
        foreach (var n in changed) components.AddRange(n.Components);
        if (active) Begin(components);
        else
            foreach (var c in components)
            {
                SwitchOff(c);
                Coroutines.StopAll(c);
            }
    }

    static void Spread(Node node, bool active, List<Node> changed)
    {
        if (node.activeInScene == active) return;
        node.activeInScene = active;
        changed.Add(node);
        foreach (var child in node.Children)
            if (child.Active) Spread(child, active, changed);
    }

    /// <summary>Activates data first, then creates all behaviours, then enables them.</summary>
    static void Begin(List<Component> components)
    {
        if (components.Count == 1)
        {
            var only = components[0];
            if (only is Behaviour { created: false } single) Create(single);
            Switch(only);
            return;
        }
        foreach (var c in components)
            if (c is not Behaviour) Switch(c);
        var behaviours = components.OfType<Behaviour>().ToList();
        behaviours.Sort(FrameCallbacks.Compare);
        foreach (var b in behaviours)
            if (!b.created && b.node.activeInScene) Create(b);
        foreach (var b in behaviours) Switch(b);
    }

    static void Create(Behaviour b)
    {
        if (b.IsDestroyed) return;
        b.created = true;
        b.type.FillSingletons(b);
        Guard(b, static x => ((Behaviour)x).Create());
    }

    public static void Switch(Component c)
    {
        if (isBuilding) return;
        bool on = c.enabled && !c.IsDestroyed && c.node.activeInScene && c is not Behaviour { created: false };
        if (on == c.isActiveAndEnabled) return;
        if (!on) SwitchOff(c);
        else
        {
            c.isActiveAndEnabled = true;
            Guard(c, static x => x.OnActivated());
        }
    }

    static void SwitchOff(Component c)
    {
        if (!c.isActiveAndEnabled) return;
        c.isActiveAndEnabled = false;
        Guard(c, static x => x.OnDeactivated());
    }

    public static void Build(Action work)
    {
        bool outer = isBuilding;
        isBuilding = true;
        try
        {
            work();
        }
        finally
        {
            isBuilding = outer;
        }
    }

    /// <summary>Activates newly built nodes together, so that all behaviours are created before any is enabled.</summary>
    public static void ActivateBuilt(IEnumerable<Node> nodes)
    {
        var changed = new List<Node>();
        foreach (var node in nodes)
            if (node.Active && (node.Parent?.activeInScene ?? true)) Spread(node, true, changed);
        Begin(changed.SelectMany(n => n.Components).ToList());
    }

    public static void DestroyLater(IDestroyable thing)
    {
        if (!thing.IsDestroyed && !dying.Contains(thing)) dying.Add(thing);
    }

    public static void Bury()
    {
        for (int i = 0; i < dying.Count; i++)
        {
            if (dying[i] is Node node) DestroyNow(node);
            else DestroyNow((Component)dying[i]);
        }
        dying.Clear();
    }

    public static void DestroyNow(Node node)
    {
        if (node.IsDestroyed) return;
        DestroyAll([node]);
        if (node.Parent == null) Stage.roots.Remove(node);
        else node.Parent.Drop(node);
    }

    /// <summary>Disables all components while everything still exists, and only then destroys them.</summary>
    public static void DestroyAll(List<Node> nodes)
    {
        var family = nodes.SelectMany(n => n.SelfAndDescendants()).ToList();
        foreach (var n in family)
            foreach (var c in n.Components.ToArray()) SwitchOff(c);
        foreach (var n in family)
            foreach (var c in n.Components.ToArray())
            {
                Coroutines.StopAll(c);
                if (!c.IsDestroyed) Guard(c, static x => x.OnRemoved());
            }
        foreach (var n in family)
        {
            n.activeInScene = false;
            n.IsDestroyed = true;
            foreach (var c in n.Components) c.IsDestroyed = true;
        }
    }

    static void DestroyNow(Component c)
    {
        if (c.IsDestroyed) return;
        SwitchOff(c);
        Coroutines.StopAll(c);
        Guard(c, static x => x.OnRemoved());
        c.IsDestroyed = true;
        c.node.Drop(c);
    }

    static void Guard(Component c, Action<Component> call)
    {
        try
        {
            call(c);
        }
        catch (Exception failure)
        {
            Log.Failure(failure, c);
        }
    }
}
