namespace Clv;

/// <summary>Lets a character drop from ledges and climb them, at navigation links whose name starts with "Ledge". Two metres of the height are part of the clips.</summary>
public class CharacterLedgeMovement : VexelBehavior
{
    public enum State { Inactive, PreDrop, PreJump, StartDrop, Drop, Jump, Climb, Land }

    /// <summary>Distance to the edge at which the approach ends, in metres.</summary>
    public static float epsilon = 0.1f;
    /// <summary>Smoothing time of the approach to the edge, in seconds.</summary>
    const float ApproachSmoothTime = 0.3f;
    const float Gravity = 9.8f;
    /// <summary>Height that the clips cover themselves, in metres.</summary>
    const float ClipHeight = 2;

    public State state;
    public float time;
    public Vector3 velocity;
    /// <summary>Upper and lower end of the link, whatever the character's direction.</summary>
    public Vector3 startPosition, endPosition;
    public Quaternion startRotation, endRotation;
    public float dropVelocity;
    /// <summary>Forward direction of the link's lower node, which has to lead away from the ledge.</summary>
    public Vector3 endForward;
    public ClipState walkState, runState, dropState, landState, jumpState, climbState;
    public CharacterAgent characterAgent;

    public NavAgent agent => characterAgent.current;

    protected override void Start()
    {
        characterAgent = CharacterAgent.GetOrCreate(node);
        foreach (var clip in myAnimation.States)
        {
            if (clip.Name.EndsWith("Walk")) walkState = clip;
            else if (clip.Name.EndsWith("Run")) runState = clip;
            else if (clip.Name.EndsWith("LedgeDrop")) dropState = SetLedgeLayer(clip);
            else if (clip.Name.EndsWith("LedgeLand")) landState = SetLedgeLayer(clip);
            else if (clip.Name.EndsWith("LedgeJump")) jumpState = SetLedgeLayer(clip);
            else if (clip.Name.EndsWith("LedgeClimb")) climbState = SetLedgeLayer(clip);
        }

        static ClipState SetLedgeLayer(ClipState clip)
        {
            clip.Layer = 20;
            return clip;
        }
    }

    protected override void Update()
    {
        switch (state)
        {
            case State.Inactive: UpdateInactive(); break;
            case State.PreDrop: UpdatePreDrop(); break;
            case State.StartDrop: UpdateStartDrop(); break;
            case State.Drop: UpdateDrop(); break;
            case State.Land: UpdateLand(); break;
            case State.PreJump: UpdatePreJump(); break;
            case State.Jump: UpdateJump(); break;
            case State.Climb: UpdateClimb(); break;
        }
    }

    protected virtual void UpdateInactive()
    {
        // Only ledges are handled here. The agent crosses all other links itself.
        var link = agent.Link.OrNull();
        if (link == null || !link.name.StartsWith("Ledge"))
        {
            velocity = NavMeshUtils.GetVelocity(agent);
            return;
        }
        Vector3 start = link.start.Position, end = link.end.Position;
        if (MathF.Abs(node.Position.Y - agent.destination.Y) <= MathF.Abs(start.Y - end.Y) / 2) return;
        bool startsHigh = start.Y >= end.Y;
        (startPosition, endPosition) = startsHigh ? (start, end) : (end, start);
        endForward = (startsHigh ? link.end : link.start).Forward;
        var outward = ((endPosition - startPosition) with { Y = 0 }).Normalized();
        startRotation = node.Rotation;
        startPosition += outward * 0.1f;
        SetAgentMovement(false);
        agent.velocity = default;
        bool isAtTop = MathF.Abs(node.Position.Y - startPosition.Y) < MathF.Abs(node.Position.Y - endPosition.Y);
        PrepareClip(isAtTop ? dropState : jumpState, 0);
        endRotation = Rotations.LookRotation(isAtTop ? outward : -outward) ?? startRotation;
        state = isAtTop ? State.PreDrop : State.PreJump;
    }

    /// <summary>Without <see cref="NavAgent.autoCrossLinks"/>, the agent keeps its link until <see cref="ReturnToAgent"/> completes it.</summary>
    void SetAgentMovement(bool allowed) => agent.movesNode = agent.turnsNode = agent.autoCrossLinks = allowed;

    static void PrepareClip(ClipState clip, float weight)
    {
        clip.Enabled = true;
        clip.Speed = 0;
        clip.Weight = weight;
    }

    /// <summary>Moves the character to the edge. Returns true on arrival.</summary>
    bool ApproachEdge(Vector3 edge, ClipState clip)
    {
        node.Position = Maths.DampedSpring(node.Position, edge, ref velocity, ApproachSmoothTime);
        float distance = MathF.Min(Vector3.Distance(node.Position, edge), 1);
        node.Rotation = Quaternion.Slerp(startRotation, endRotation, 1 - distance);
        clip.Weight = 1 - distance;
        clip.NormalizedTime = 0.25f - 0.25f * distance;
        if (distance >= epsilon) return false;
        clip.Weight = 1;
        return true;
    }

    protected virtual void UpdatePreDrop()
    {
        if (!ApproachEdge(startPosition, dropState)) return;
        time = 0.25f;
        state = State.StartDrop;
    }

    protected virtual void UpdateStartDrop()
    {
        time = MathF.Min(time + Clock.Delta, 0.5f);
        node.Rotation = endRotation;
        dropState.NormalizedTime = time;
        if (time < 0.5f) return;
        dropVelocity = 0;
        state = State.Drop;
    }

    protected virtual void UpdateDrop()
    {
        float floor = endPosition.Y + ClipHeight, fallHeight = startPosition.Y - floor;
        dropVelocity -= Clock.Delta * Gravity;
        float y = MathF.Max(floor, node.Position.Y + dropVelocity * Clock.Delta);
        // On low ledges, the clips cover the whole height.
        float p = fallHeight > 0 ? Math.Clamp(1 - (y - floor) / fallHeight, 0, 1) : 1;
        dropState.NormalizedTime = 0.5f + 0.5f * p;
        node.Position = Vector3.Lerp(startPosition, endPosition, p) with { Y = y };
        node.Rotation = endRotation;
        if (p < 1) return;
        node.Position = endPosition;
        dropState.Enabled = false;
        Play(landState, 0.5f);
        state = State.Land;
    }

    void Play(ClipState clip, float weight)
    {
        clip.Speed = 1;
        clip.Time = 0;
        myAnimation.Play(clip.Name);
        myAnimation.Sample();
        clip.Weight = weight;
    }

    protected virtual void UpdateLand() => ReturnToAgent(endPosition + endForward);

    /// <summary>Returns control to the agent. A character led by the stick moves on, a little away from the edge: otherwise it would cross the link again.</summary>
    void ReturnToAgent(Vector3 stickDestination)
    {
        node.Rotation = endRotation;
        state = State.Inactive;
        walkState.NormalizedTime = runState.NormalizedTime = 0.25f;
        agent.CompleteLink();
        SetAgentMovement(true);
        if (IsLedByStick) agent.destination = stickDestination;
    }

    bool IsLedByStick => Gamepad.enabled && Marker.main.Exists() && Marker.main.follower == agent && Marker.main.id == Stick.MarkerId;

    protected virtual void UpdatePreJump()
    {
        if (!ApproachEdge(endPosition, jumpState)) return;
        time = 0;
        state = State.Jump;
    }

    protected virtual void UpdateJump()
    {
        time = MathF.Min(time + Clock.Delta * (startPosition.Y - endPosition.Y), 1);
        float rise = startPosition.Y - ClipHeight - endPosition.Y, arc = (1 - MathF.Pow(2 * time - 1, 2)) * 0.25f;
        jumpState.NormalizedTime = 0.25f + 0.75f * time;
        node.Position = new Vector3(
            Lerp.EaseOut(endPosition.X, startPosition.X, time),
            endPosition.Y + rise * time + arc,
            Lerp.EaseOut(endPosition.Z, startPosition.Z, time));
        node.Rotation = endRotation;
        if (time < 1) return;
        node.Position = startPosition;
        jumpState.Enabled = false;
        Play(climbState, 1);
        time = 0;
        state = State.Climb;
    }

    protected virtual void UpdateClimb()
    {
        time = MathF.Min(time + Clock.Delta, 1);
        if (time < 1) return;
        climbState.Weight = 0.5f;
        var inward = ((startPosition - endPosition) with { Y = 0 }).Normalized();
        ReturnToAgent(startPosition + inward);
    }
}
