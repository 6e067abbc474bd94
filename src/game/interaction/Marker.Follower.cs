namespace Clv;

// The character that the marker leads, and where it can go: some areas are only accessible while the marker is locked.
public partial class Marker
{
    public CharacterManager manager;
    public CharacterPlatformMovement platform;
    public CharacterSlopeMovement slope;
    /// <summary>Navigation areas that the player character can only enter while the marker is locked.</summary>
    public int mask = (int)NavMeshLayer.NoMarker;
    public int lockCount;
    /// <summary>Whether the follower was in an area of the <see cref="mask"/> when the marker was unlocked, and may still leave it.</summary>
    public bool bypassMask;

    /// <summary>The visible character. On a platform, it is not where its agent is.</summary>
    public Node body => platform.OrNull()?.node ?? follower.OrNull()?.node;

    NavAgent followerAgent, lastFollower;
    float lastMaxSpeed;

    public bool unlocked => lockCount == 0;
    public bool locked => lockCount > 0;

    public void Lock()
    {
        lockCount++;
        DebugManager.Log(() => $"Marker Locking, count: {lockCount}", DebugMask.Interaction);
        if (follower.Exists()) follower.areaMask |= mask;
    }

    public void Unlock(bool force = false)
    {
        lockCount = force ? 0 : Math.Max(lockCount - 1, 0);
        DebugManager.Log(() => $"Marker Unlocking{(force ? " (force) " : "")}, count: {lockCount}", DebugMask.Interaction);
        if (locked || !follower.Exists()) return;
        follower.areaMask &= ~mask;
        bypassMask |= IsOnMaskedGround;
        if (manager.Exists()) manager.holdPosition = false;
    }

    bool IsOnMaskedGround => Navigation.FindNearest(followerPosition, out _, GroundTolerance, mask);

    protected override void LateUpdate()
    {
        UpdateFollower();
        UpdateWalkableMask();
    }

    void UpdateFollower()
    {
        if (characterAgent.Exists()) followerAgent = characterAgent.current;
        if (follower != lastFollower) ChangeFollower();
        if (!follower.Exists()) return;
        float remaining = NavMeshUtils.GetRemainingDistance(follower);
        if (moveIssued && remaining > 0)
        {
            isMoving = true;
            moveIssued = false;
        }
        if (!isMoving || remaining >= 0.0001f) return;
        if (doNavmeshJitterFix) follower.ClearPath();
        isMoving = false;
    }

    void ChangeFollower()
    {
        if (platform.Exists()) platform.gamepadMobilityFactor = 1;
        if (follower.Exists())
        {
            if (locked) follower.areaMask |= mask;
            else follower.areaMask &= ~mask;
        }
        if (lastFollower.Exists()) lastFollower.areaMask |= mask;
        lastFollower = follower;
        var body = characterAgent.OrNull()?.node ?? follower.OrNull()?.node;
        manager = body?.Get<CharacterManager>();
        platform = body?.Get<CharacterPlatformMovement>();
        slope = body?.Get<CharacterSlopeMovement>();
        lastMaxSpeed = 0;
        bypassMask = isMoving = moveIssued = false;
        if (manager != null && unlocked) manager.ClearMove();
        ActorManager.main.OrNull()?.Refresh();
    }

    void UpdateWalkableMask()
    {
        if (!bypassMask || !follower.Exists() || locked) return;
        bypassMask = IsOnMaskedGround;
        if (bypassMask) follower.areaMask |= mask;
        else follower.areaMask &= ~mask;
    }
}
