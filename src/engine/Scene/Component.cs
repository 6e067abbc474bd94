namespace Engine;

/// <summary>A piece of a node: data that a service reads, or a behaviour that acts.</summary>
public abstract class Component : IDestroyable
{
    bool switchedOn = true;
    internal bool isActiveAndEnabled;
    internal List<Coroutine> routines;

    public Node node { get; internal set; }
    public string name => node?.name;
    public bool IsDestroyed { get; internal set; }

    /// <summary>The component's own switch. What it does while its node is inactive waits until the node is active.</summary>
    public bool enabled
    {
        get => switchedOn;
        set
        {
            if (switchedOn == value) return;
            switchedOn = value;
            if (node != null) Lifecycle.Switch(this);
        }
    }

    /// <summary>Enabled, on an active node, and not destroyed.</summary>
    public bool IsActiveAndEnabled => isActiveAndEnabled;

    /// <summary>The component begins to count: enabled and its node active.</summary>
    protected internal virtual void OnActivated() { }
    protected internal virtual void OnDeactivated() { }
    /// <summary>The component is gone for good.</summary>
    protected internal virtual void OnRemoved() { }
    /// <summary>This one was made as a copy and has the same public values: takes over what only the component itself can reach.</summary>
    protected internal virtual void OnCopied(Component original) { }

    public T Get<T>() where T : class => node.Get<T>();
    public T Add<T>() where T : Component, new() => node.Add<T>();
    public Node Find(string path) => node.Find(path);
    /// <summary>Calls the operation of that name on every behaviour of this node.</summary>
    public bool Send(string operation, object argument = null) => node.Send(operation, argument);

    /// <summary>Starts a routine at once, up to its first wait. It ends with this component or when the node is switched off.</summary>
    public Coroutine StartCoroutine(IEnumerator<Wait> body) => Coroutines.Start(this, body);

    public void StopCoroutines() => Coroutines.StopAll(this);

    /// <summary>Removes the component at the end of the frame.</summary>
    public void Destroy() => Lifecycle.DestroyLater(this);

    public override string ToString() => node == null ? GetType().Name : $"{node.Path}.{GetType().Name}";
}
