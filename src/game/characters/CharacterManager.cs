namespace Clv;

/// <summary>Controls a character's body for scripts and actions: walking, turning, looking and following.</summary>
public partial class CharacterManager : VexelBehavior
{
    /// <summary>Maximum distance between a requested position and the navigation mesh, in metres.</summary>
    const float MaxGroundDistance = 10;

    /// <summary>The node that other characters look at when they look at this one.</summary>
    public Node focus;
    /// <summary>Distance to the target at which the character has arrived, in metres.</summary>
    public float minDistance = 0.5f;
    public float minAngle = 5;
    public float linearSpeed = 1;
    public float angularSpeed = 1;

    public CharacterPlatformMovement platform;
    public CharacterSlopeMovement slope;
    public CharacterPointOfInterest poi;
    public CharacterFollower follower;
    public CharacterAgent characterAgent;

    public Node target;
    public Vector3 targetPosition, targetForward;
    public Action targetAction;
    public bool isMoving, movingToDestination, applyingFinalPosition, applyingFinalRotation, stayAtTarget;
    public Vector3 startPosition, endPosition;
    public Quaternion startRotation, endRotation;
    public float rotationDuration, rotationAngle, rotationTime;

    public NavAgent agent => characterAgent.current;
    public Node agentTransform => agent.node;
    /// <summary>Whether a completion action is waiting for the current move.</summary>
    public bool IsAwaited => isMoving && (onPath ? pathAction : targetAction) != null;
    /// <summary>Whether the character is still moving to this position, or turning there. Callers that wait for a move need this, because it may have been stopped or replaced, or the character hidden.</summary>
    public bool IsMovingTo(Vector3 position) => IsActiveAndEnabled && isMoving && targetPosition == position;
    /// <summary>Whether the character stays where its last move ended and returns there if pushed away. Setting it to true has no effect.</summary>
    public bool holdPosition
    {
        get => stayAtTarget;
        set
        {
            if (!value && stayAtTarget) ClearMove();
        }
    }

    protected override void Create()
    {
        characterAgent = CharacterAgent.GetOrCreate(node);
        platform = Get<CharacterPlatformMovement>();
        slope = Get<CharacterSlopeMovement>();
        poi = Get<CharacterPointOfInterest>();
        follower = Get<CharacterFollower>();
        PushState();
    }

    protected override void Start()
    {
        // The character may already have been sent somewhere.
        if (!agent.IsActiveAndEnabled || isMoving || agent.HasPath) return;
        _MoveTo(agentTransform.Position, agentTransform.Forward, null);
        // Apply the rotation immediately: a visible turn would cause footstep sounds at the start of the scene.
        agentTransform.Forward = targetForward;
    }

    // ---- movement

    public void MoveTo(Node t, Action a = null)
    {
        target = t;
        Log(() => "moving to: " + t.name);
        _MoveTo(t.Position, t.Forward, a);
    }

    public void MoveTo(Vector3 pos, Vector3 dir, Action a = null)
    {
        Log(() => "moving to: " + pos);
        _MoveTo(pos, dir, a);
    }

    void _MoveTo(Vector3 pos, Vector3 dir, Action a)
    {
        if (FindPlatform(pos) is { } ground)
        {
            pos = ground.PointToNavigationSpace(pos);
            dir = ground.DirectionToNavigationSpace(dir);
        }
        targetAction = a;
        targetPosition = PointToNavMesh(pos, MaxGroundDistance);
        targetForward = platform.AutoRotateDirection(dir);
        if (Vector3.Distance(agentTransform.Position, targetPosition) <= minDistance && Rotations.Angle(agentTransform.Forward, targetForward) <= minAngle)
        {
            if (onPath) ClearMove();
            // The character may still be following an earlier path.
            if (agent.IsActiveAndEnabled) agent.ClearPath();
            CallCompletionAction(ref targetAction, "movement", "movement");
            return;
        }
        onPath = stayAtTarget = false;
        movingToDestination = isMoving = true;
        agent.destination = targetPosition;
        platform.autoRotate = false;
    }

    /// <summary>Moves to the nearest node. If several are equally close, the first one is used.</summary>
    public void MoveToNearest(Node[] ts, Action a = null)
    {
        if (ts.Length > 0) MoveTo(ts.MinBy(t => Vector3.Distance(t.Position, node.Position)), a);
    }

    public void TurnTo(Vector3 pos, Action a = null)
    {
        var d = (pos - node.Position) with { Y = 0 };
        d = d.Normalized();
        if (platform.platform.Exists()) d = platform.platform.DirectionToNavigationSpace(d);
        Log(() => "turning to: " + pos);
        _MoveTo(agentTransform.Position, d, a);
    }

    public void SnapTo(Node t, bool autorotate = false)
    {
        target = t;
        SnapTo(t.Position, t.Forward, autorotate);
    }

    public void SnapTo(Vector3 pos, Vector3 dir, bool autorotate = false)
    {
        if (FindPlatform(pos) is { } ground)
        {
            pos = ground.PointToNavigationSpace(pos);
            dir = ground.DirectionToNavigationSpace(dir);
        }
        targetPosition = PointToNavMesh(pos, MaxGroundDistance);
        targetAction = null;
        targetForward = autorotate ? platform.AutoRotateDirection(dir) : dir;
        agent.enabled = false;
        agentTransform.Position = targetPosition;
        agentTransform.Forward = targetForward;
        agent.enabled = true;
    }

    protected override void Update()
    {
        if (platform != null) (platform.idleFactor, platform.earlyStopDistance) = (1, movingToDestination ? minDistance : 0);
        if (!agent.IsActiveAndEnabled) Reset();
        agent.isStopped = Actor.MustStayForConversation(this);
        if (stayAtTarget && DistanceTo(targetPosition) > minDistance) isMoving = movingToDestination = true;
        if (isMoving) platform.autoRotate = false;
        if (onPath) UpdatePath();
        if (movingToDestination)
        {
            agent.destination = targetPosition;
            if (DistanceTo(targetPosition) >= minDistance) return;
            movingToDestination = false;
            agent.ClearPath();
            applyingFinalPosition = true;
            return;
        }
        if (applyingFinalPosition) UpdateFinalPosition();
        else if (applyingFinalRotation) UpdateFinalRotation();
        else if (isAligning) UpdateAlign();
    }

    void UpdateFinalPosition()
    {
        agentTransform.Position = Motion.MoveTowards(agentTransform.Position, targetPosition, Clock.Delta * linearSpeed);
        if (DistanceTo(targetPosition) >= minDistance) return;
        applyingFinalPosition = false;
        applyingFinalRotation = true;
        startRotation = Rotations.LookRotation(agentTransform.Forward) ?? agentTransform.Rotation;
        endRotation = Rotations.LookRotation(targetForward) ?? startRotation;
        rotationAngle = Rotations.Angle(startRotation, endRotation);
        rotationDuration = MathF.Max(Rotations.Angle(agentTransform.Forward, targetForward) / 180, 0.25f);
        rotationTime = 0;
    }

    void UpdateFinalRotation()
    {
        rotationTime = MathF.Min(rotationTime + Clock.Delta / rotationDuration * angularSpeed, 1);
        agentTransform.Forward = Quaternion.Lerp(startRotation, endRotation, Lerp.EaseInOut(0, 1, rotationTime)).Rotate(Axis.Forward);
        // Blend in the walk clip so that the feet take part in the turn.
        if (rotationAngle > 30) platform.idleFactor = MathF.Cos(MathF.PI * rotationTime + MathF.PI / 2) * 0.5f + 1;
        if (rotationTime < 1 || GameStateManager.paused) return;
        applyingFinalRotation = isMoving = false;
        platform.idleFactor = 1;
        platform.autoRotate = stateStack.Peek().platformAutoRotate;
        agent.destination = agentTransform.Position;
        stayAtTarget = true;
        CallCompletionAction(ref targetAction, "movement", "movement");
    }

    /// <summary>Ends a move, or holding the position after it, without calling the completion action.</summary>
    public void ClearMove(bool force = false)
    {
        if (!stayAtTarget && !isMoving && !force) return;
        onPath = isMoving = movingToDestination = applyingFinalPosition = applyingFinalRotation = stayAtTarget = false;
        platform.idleFactor = 1;
        platform.autoRotate = stateStack.Peek().platformAutoRotate;
        if (agent.IsActiveAndEnabled) agent.ClearPath();
    }

    /// <summary>Ends a move, unless it follows a path, and makes the character's current position the target.</summary>
    public void Reset()
    {
        target = null;
        targetPosition = agentTransform.Position;
        targetForward = agentTransform.Forward;
        targetAction = null;
        isMoving = movingToDestination = applyingFinalPosition = applyingFinalRotation = false;
        if (agent.IsActiveAndEnabled) agent.ClearPath();
    }

    /// <summary>Calls a completion action once. It is cleared first, because it may start the next move with an action of its own.</summary>
    void CallCompletionAction(ref Action action, string actionName, string activity)
    {
        var a = action;
        action = null;
        if (a != null)
        {
            Log($"calling {actionName} action");
            a();
        }
        Log("done " + activity);
    }

    // ---- navigation

    public void EnableNavigation() => agent.enabled = true;

    public void DisableNavigation()
    {
        agent.enabled = false;
        if (slope.Exists() && slope.onSlope) agentTransform.Rotation = slope.rotation;
    }

    public void AddWalkableLayer(string layerName) => agent.areaMask |= ParseLayer(layerName);
    public void RemoveWalkableLayer(string layerName) => agent.areaMask &= ~ParseLayer(layerName);

    int ParseLayer(string layerName)
    {
        if (Enum.TryParse<NavMeshLayer>(layerName, out var layer)) return (int)layer;
        Engine.Log.Warning($"{this}: unknown navigation layer \"{layerName}\", see NavMeshLayer for all names");
        return 0;
    }

    public float DistanceTo(Vector3 p) => MathF.Max(Vector3.Distance(agentTransform.Position, p) - MathF.Abs(agent.baseOffset), 0);

    /// <summary>Returns the nearest point on the navigation mesh, including areas that are closed to the marker, or the point itself if there is none within this distance.</summary>
    public Vector3 PointToNavMesh(Vector3 p, float maxDistance) =>
        Navigation.FindNearest(p, out var hit, maxDistance, agent.areaMask | (int)NavMeshLayer.NoMarker) ? hit.Point : p;

    /// <summary>Returns the moving platform below a point, or null.</summary>
    public Platform FindPlatform(Vector3 p) => PlatformGround.Below(p, out _)?.platform.OrNull();

    public Vector3 PointToNavigationSpace(Vector3 p) => FindPlatform(p)?.PointToNavigationSpace(p) ?? p;

    void Log(string message) => Log(() => message);
    void Log(Func<string> message) => DebugManager.Log(() => $"{name}: {message()}", DebugMask.Character);
}
