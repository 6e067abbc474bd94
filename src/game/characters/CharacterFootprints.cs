namespace Clv;

/// <summary>Leaves footprints in <see cref="Footprints"/> areas. When the character stops, the other foot leaves one as well.</summary>
public class CharacterFootprints : VexelBehavior
{
    public Node leftFoot, rightFoot;
    public float idleThreshold = 0.5f;
    public float runWalkThreshold = 0.5f;
    /// <summary>Steps before this fraction of the walk or run clip leave a print of the left foot, later ones of the right foot.</summary>
    public float leftRightThreshold = 0.5f;

    readonly Queue<Node> pendingFootprints = new();
    List<Footprints> areas;
    CharacterPlatformMovement platform;
    Node lastFoot;
    bool isMoving;
    float lastIdleWeight;

    protected override void Start()
    {
        areas = Stage.FindAll<Footprints>();
        platform = Get<CharacterPlatformMovement>();
    }

    public void OnFootstep(string gait)
    {
        if (platform is not { idleState: not null }) return;
        float idle = platform.idleState.Weight;
        if (idle < idleThreshold)
        {
            isMoving = true;
            if (gait is not ("Run" or "Walk")) return;
            var state = gait == "Run" ? platform.runState : platform.walkState;
            if (state.Weight > runWalkThreshold) QueueFootprint(Maths.Fraction(state.NormalizedTime) < leftRightThreshold ? leftFoot : rightFoot);
        }
        else if (isMoving || idle > 0.9f && lastIdleWeight <= 0.9f)
        {
            isMoving = false;
            QueueFootprint(lastFoot == leftFoot ? rightFoot : leftFoot);
        }
        lastIdleWeight = idle;
    }

    void QueueFootprint(Node foot)
    {
        lastFoot = foot;
        pendingFootprints.Enqueue(foot);
    }

    protected override void LateUpdate()
    {
        while (pendingFootprints.TryDequeue(out var foot)) Dispatch(foot);
    }

    public void Dispatch(Node foot)
    {
        foreach (var area in areas)
            if (area.Exists()) area.AddFootprint(foot.Position, foot.Forward, Vector2.Zero);
    }
}
