namespace Engine;

/// <summary>A part of a node: data for one of the engine's systems, or a <see cref="Behaviour"/>.</summary>
public abstract class Component : IDestroyable
{
    bool isEnabled = true;
    internal bool isActiveAndEnabled;
    internal List<Coroutine> coroutines;

    public Node node { get; internal set; }
    public string name => node?.name;
    public bool IsDestroyed { get; internal set; }

    /// <summary>Whether the component itself is enabled. It is only active while its node is active, too.</summary>
    public bool enabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value) return;
            isEnabled = value;
            if (node != null) Lifecycle.UpdateEnabled(this);
        }
    }

    /// <summary>Enabled, on an active node, and not destroyed.</summary>
    public bool IsActiveAndEnabled => isActiveAndEnabled;

    /// <summary>Called each time the component becomes active: it is enabled, and its node is active in the scene.</summary>
    protected internal virtual void OnActivated() { }
    protected internal virtual void OnDeactivated() { }
    /// <summary>Called when the component is destroyed.</summary>
    protected internal virtual void OnRemoved() { }
    /// <summary>Called on a copy that has the same public values as the original, to copy private state.</summary>
    protected internal virtual void OnCopied(Component original) { }

    public T Get<T>() where T : class => node.Get<T>();
    public T Add<T>() where T : Component, new() => node.Add<T>();
    public Node Find(string path) => node.Find(path);
    /// <summary>Calls the method with this name on every behaviour of this node, unless the node is inactive. Returns whether there was one.</summary>
    public bool Send(string method, object argument = null) => node.Send(method, argument);

    /// <summary>Starts a coroutine, which runs at once up to its first wait. It ends with this component, or when the node is deactivated.</summary>
    public Coroutine StartCoroutine(IEnumerator<Wait> body) => Coroutines.Start(this, body);

    public void StopCoroutines() => Coroutines.StopAll(this);

    /// <summary>Destroys the component at the end of the frame.</summary>
    public void Destroy() => Lifecycle.DestroyLater(this);

    public override string ToString() => node == null ? GetType().Name : $"{node.Path}.{GetType().Name}";
}
