namespace Engine;

/// <summary>Base class of components with logic. Override the callbacks that you need; the others cost nothing.</summary>
public abstract class Behaviour : Component
{
    internal bool isCreated, isStarted;
    internal long sequence;
    internal BehaviourType type;

    /// <summary>Called once, when the node is first active. All nodes of the scene exist already.</summary>
    protected internal virtual void Create() { }
    /// <summary>Called each time the behaviour becomes active.</summary>
    protected internal virtual void OnEnabled() { }
    /// <summary>Called once, before the first per-frame callback, when the whole scene has been created.</summary>
    protected internal virtual void Start() { }
    /// <summary>Called before each physics step. Contacts are reported after it.</summary>
    protected internal virtual void PhysicsStep() { }
    protected internal virtual void Update() { }
    /// <summary>Called after clips have written their pose, so that changes made here win.</summary>
    protected internal virtual void LateUpdate() { }
    /// <summary>Called on a camera's node, before the camera determines what it sees.</summary>
    protected internal virtual void BeforeCull() { }
    /// <summary>Called on a renderer's node, when this camera is about to draw it.</summary>
    protected internal virtual void BeforeDraw(Camera camera) { }
    /// <summary>Called on a camera's node after it has rendered.</summary>
    protected internal virtual void AfterRender() { }
    /// <summary>Called after all cameras, to draw on top in screen pixels; see <see cref="Immediate"/>.</summary>
    protected internal virtual void DrawOnTop() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    // The following callbacks are called by name, so that contacts can be forwarded to another node under a longer name.
    // Declare them where needed: void OnTriggerEnter(Collider other), OnTriggerStay, OnTriggerExit,
    // OnCollisionEnter(Collision hit), OnCollisionExit(Collision hit), OnVisible(), OnInvisible(), OnRectangleChanged().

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
        if (isCreated) OnDestroyed();
    }
}
