namespace Clv;

/// <summary>Holds the agent that moves a character: its own, or one on the stationary twin of a moving platform.</summary>
public class CharacterAgent : VexelBehavior
{
    public bool detached;
    public NavAgent local;
    public NavAgent remote;
    public NavAgent current;
    public Node remoteObject;

    /// <summary>The current agent is already set, even if <see cref="Create"/> has not run yet.</summary>
    public static CharacterAgent GetOrCreate(Node node)
    {
        var characterAgent = node.GetOrAdd<CharacterAgent>();
        characterAgent.SetLocalAgent();
        return characterAgent;
    }

    protected override void Create() => SetLocalAgent();

    void SetLocalAgent()
    {
        if (local != null) return;
        local = Get<NavAgent>();
        current ??= local;
    }

    public void Detach(Platform platform)
    {
        detached = true;
        if (remoteObject.Exists()) return;
        remoteObject = new Node(name + "Agent");
        remoteObject.SetPositionAndRotation(node.Position, node.Rotation);
        platform.OrNull()?.TransformToNavigationSpace(remoteObject);
        remote = new NavAgent
        {
            speed = local.speed, angularSpeed = local.angularSpeed, acceleration = local.acceleration, stoppingDistance = local.stoppingDistance,
            radius = local.radius, height = local.height, baseOffset = local.baseOffset, areaMask = local.areaMask,
            avoidsOthers = local.avoidsOthers, priority = local.priority, autoCrossLinks = local.autoCrossLinks, enabled = local.enabled,
        };
        remoteObject.Add(remote);
        local.enabled = false;
        current = remote;
    }

    public void Attach()
    {
        detached = false;
        if (!remoteObject.Exists()) return;
        local.enabled = remote.enabled;
        remoteObject.Destroy();
        remoteObject = null;
        remote = null;
        current = local;
    }

    protected override void Update()
    {
        if (detached && !remoteObject.Exists()) Detach(null);
        else if (!detached && remoteObject.Exists()) Attach();
    }

    // An inactive character must not walk on the stationary twin either.
    protected override void OnEnabled() => remoteObject.OrNull()?.SetActive(true);
    protected override void OnDisabled() => remoteObject.OrNull()?.SetActive(false);
    protected override void OnDestroyed() => remoteObject.OrNull()?.Destroy();
}
