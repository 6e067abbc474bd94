/*
 * Moves nodes and components through creation, activation, deactivation and destruction, and makes
 * the callbacks on the way. Flags on the objects record their state and are checked first, so
 * repeated requests do nothing. A change of activity marks all affected nodes before any callback
 * runs. While IsBuilding is set, activation is held back, and ActivateBuilt has to follow for the
 * new nodes. Deferred destruction collects in pendingDestruction until DestroyPending handles it.
 */
namespace Engine;

/// <summary>Creates, activates, deactivates and destroys nodes and components in the right order.</summary>
static class Lifecycle
{
    static long sequence;
    static readonly List<IDestroyable> pendingDestruction = [];
    /// <summary>Set while a scene or template is being built: no behaviour is created until all of it exists.</summary>
    public static bool IsBuilding;

    public static void OnComponentAdded(Component c)
    {
        if (c is Behaviour b)
        {
            // Compare and FrameCallbacks need both values, so they are set before any activation,
            // even while building.
            b.sequence = ++sequence;
            b.type = BehaviourType.Get(b.GetType());
        }
        if (!IsBuilding && c.node.isActiveInScene) Activate([c]);
    }

    /// <summary>Updates a node and its descendants after it may have become active or inactive.</summary>
    public static void UpdateActivity(Node node)
    {
        if (IsBuilding) return;
        bool isActive = node.IsActive && !node.IsDestroyed && (node.Parent?.isActiveInScene ?? true);
        if (node.isActiveInScene == isActive) return;
        var changed = new List<Node>();
        SetActiveInScene(node, isActive, changed);
        var components = new List<Component>();
        foreach (var n in changed) components.AddRange(n.Components);
        if (isActive) Activate(components);
        else
            foreach (var c in components)
            {
                Deactivate(c);
                // Deactivating a node also ends its coroutines, whereas disabling a component goes
                // through UpdateEnabled and leaves them running.
                Coroutines.StopAll(c);
            }
    }

    static void SetActiveInScene(Node node, bool active, List<Node> changed)
    {
        if (node.isActiveInScene == active) return;
        node.isActiveInScene = active;
        changed.Add(node);
        // Stops at a child that is itself switched off: with A above B above C and only B off,
        // activating A leaves C inactive.
        foreach (var child in node.Children)
            if (child.IsActive) SetActiveInScene(child, active, changed);
    }

    /// <summary>Activates data first, then creates all behaviours, then enables them.</summary>
    static void Activate(List<Component> components)
    {
        if (components.Count == 1)
        {
            var component = components[0];
            if (component is Behaviour { isCreated: false } single) Create(single);
            UpdateEnabled(component);
            return;
        }
        foreach (var c in components)
            if (c is not Behaviour) UpdateEnabled(c);
        var behaviours = components.OfType<Behaviour>().ToList();
        behaviours.Sort(FrameCallbacks.Compare);
        // An earlier Create may have deactivated the node; the behaviour is then created at a
        // later activation. Being disabled does not prevent creation.
        foreach (var b in behaviours)
            if (!b.isCreated && b.node.isActiveInScene) Create(b);
        foreach (var b in behaviours) UpdateEnabled(b);
    }

    static void Create(Behaviour b)
    {
        if (b.IsDestroyed) return;
        b.isCreated = true;
        b.type.FillSingletons(b);
        TryCall(b, static x => ((Behaviour)x).Create());
    }

    public static void UpdateEnabled(Component c)
    {
        if (IsBuilding) return;
        // A behaviour not yet created stays out, even if another's Create sets enabled on it; the
        // last loop of Activate enables it afterwards.
        bool isActive = c.enabled && !c.IsDestroyed && c.node.isActiveInScene && c is not Behaviour { isCreated: false };
        if (isActive == c.isActiveAndEnabled) return;
        if (!isActive) Deactivate(c);
        else
        {
            // The flag changes before the callback, so that a component which disables itself
            // there is deactivated again.
            c.isActiveAndEnabled = true;
            TryCall(c, static x => x.OnActivated());
        }
    }

    static void Deactivate(Component c)
    {
        if (!c.isActiveAndEnabled) return;
        c.isActiveAndEnabled = false;
        TryCall(c, static x => x.OnDeactivated());
    }

    public static void Build(Action work)
    {
        // A nested build puts back true, so the outer one keeps holding activation back.
        bool wasBuilding = IsBuilding;
        IsBuilding = true;
        try
        {
            work();
        }
        finally
        {
            IsBuilding = wasBuilding;
        }
    }

    /// <summary>Activates newly built nodes together, so that all behaviours are created before any is enabled.</summary>
    public static void ActivateBuilt(IEnumerable<Node> nodes)
    {
        // Needs IsBuilding to be false: otherwise behaviours would be created, but UpdateEnabled
        // would return without enabling them.
        var changed = new List<Node>();
        foreach (var node in nodes)
            if (node.IsActive && (node.Parent?.isActiveInScene ?? true)) SetActiveInScene(node, true, changed);
        Activate(changed.SelectMany(n => n.Components).ToList());
    }

    public static void DestroyLater(IDestroyable target)
    {
        if (!target.IsDestroyed && !pendingDestruction.Contains(target)) pendingDestruction.Add(target);
    }

    public static void DestroyPending()
    {
        // The count is read anew each time, so what the callbacks add is destroyed in the same
        // pass. Entries destroyed meanwhile, such as children of an earlier node, are skipped by
        // DestroyNow.
        for (int i = 0; i < pendingDestruction.Count; i++)
        {
            if (pendingDestruction[i] is Node node) DestroyNow(node);
            else DestroyNow((Component)pendingDestruction[i]);
        }
        pendingDestruction.Clear();
    }

    public static void DestroyNow(Node node)
    {
        if (node.IsDestroyed) return;
        // Unlinked only afterwards, so the callbacks still find the node in its place in the
        // hierarchy.
        DestroyAll([node]);
        if (node.Parent == null) Stage.roots.Remove(node);
        else node.Parent.Remove(node);
    }

    /// <summary>Disables all components while everything still exists, and only then destroys them.</summary>
    public static void DestroyAll(List<Node> nodes)
    {
        var allNodes = nodes.SelectMany(n => n.GetSelfAndDescendants()).ToList();
        foreach (var n in allNodes)
            foreach (var c in n.Components.ToArray()) Deactivate(c);
        foreach (var n in allNodes)
            foreach (var c in n.Components.ToArray())
            {
                Coroutines.StopAll(c);
                if (!c.IsDestroyed) TryCall(c, static x => x.OnRemoved());
            }
        // Marked last, because Get skips destroyed components and OnDestroyed could not find its
        // neighbours otherwise.
        foreach (var n in allNodes)
        {
            n.isActiveInScene = false;
            n.IsDestroyed = true;
            foreach (var c in n.Components) c.IsDestroyed = true;
        }
    }

    static void DestroyNow(Component c)
    {
        if (c.IsDestroyed) return;
        Deactivate(c);
        Coroutines.StopAll(c);
        TryCall(c, static x => x.OnRemoved());
        c.IsDestroyed = true;
        c.node.Remove(c);
    }

    /// <summary>
    /// A failing callback is logged and the caller goes on, so the remaining objects still get
    /// their callbacks and flags.
    /// </summary>
    static void TryCall(Component c, Action<Component> call)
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
