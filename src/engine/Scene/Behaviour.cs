namespace Engine;

/// <summary>A component that acts. Override the moments that matter; the others cost nothing.</summary>
public abstract class Behaviour : Component
{
    internal bool created, started;
    internal long sequence;
    internal BehaviourType type;

    /// <summary>Once, when the node is first active: everything in the scene exists already.</summary>
    protected internal virtual void Create() { }
    /// <summary>Each time the behaviour begins to act.</summary>
    protected internal virtual void OnEnabled() { }
    /// <summary>Once, before the first per-frame call of any kind, after the creation of the whole scene.</summary>
    protected internal virtual void Start() { }
    /// <summary>Before each step of the simulation; contacts are reported after it.</summary>
    protected internal virtual void PhysicsStep() { }
    protected internal virtual void Update() { }
    /// <summary>After clips have written their pose: here code wins.</summary>
    protected internal virtual void LateUpdate() { }
    /// <summary>On a camera's node, before it looks for what it sees.</summary>
    protected internal virtual void BeforeCull() { }
    /// <summary>On the node of a renderer that this camera is about to draw.</summary>
    protected internal virtual void BeforeDraw(Camera camera) { }
    /// <summary>On a camera's node, after it has drawn.</summary>
    protected internal virtual void AfterRender() { }
    /// <summary>On top of all cameras, in display pixels; see <see cref="Immediate"/>.</summary>
    protected internal virtual void DrawOnTop() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    // Contacts and visibility come by name, so that a parent can be told under a longer one.
    // Declare them where needed: void OnTriggerEnter(Collider other), OnTriggerStay, OnTriggerExit,
    // OnCollisionEnter(Collision hit), OnCollisionExit(Collision hit), OnVisible(), OnInvisible(),
    // OnRectangleChanged(), OnFocus(bool focused).

    protected internal sealed override void OnActivated()
    {
        FrameCallbacks.Join(this);
        OnEnabled();
    }

    protected internal sealed override void OnDeactivated()
    {
        FrameCallbacks.Leave(this);
        OnDisabled();
    }

    protected internal sealed override void OnRemoved()
    {
        if (created) OnDestroyed();
    }
}
