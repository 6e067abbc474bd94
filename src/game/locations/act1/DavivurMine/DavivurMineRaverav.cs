namespace Clv;

/// <summary>Moves Raverav onto the tram and off again.</summary>
public class DavivurMineRaverav : VexelBehavior
{
    /// <summary>Fraction of the climb per second.</summary>
    const float ClimbSpeed = 0.5f;
    /// <summary>Metres by which her shadow rises while she is on the tram.</summary>
    const float ShadowLift = 5;

    /// <summary>Raverav's position on the tram, and the position beside it where she gets off.</summary>
    public Node tramMountTransform, tramUnmountTransform;
    public DavivurMineTram tram;
    public Node shadow;
    public CharacterManager characterManager;
    public DavivurMineTramCharacter tramCharacter;
    public ClipState tramMountState;
    public bool onTram, movingToTram, movingFromTram;
    /// <summary>Progress of climbing on or off, 0 to 1.</summary>
    public float moveTime;
    public Vector3 entryPosition, entryForward, shadowPosition;
    public Action mountAction;

    NavAgent agent => characterManager.agent;

    protected override void Create() => shadowPosition = shadow.LocalPosition;

    protected override void Start()
    {
        characterManager = Get<CharacterManager>();
        tramCharacter = Get<DavivurMineTramCharacter>();
        tramMountState = myAnimation.GetRequiredClip("DavivurMineRaveravTramMount");
        tramMountState.Layer = 49;
        tramMountState.Speed = 0;
        tramMountState.Enabled = true;
        SetPose(0, 1, 0, 0);
        characterManager.SetMobility(0);
    }

    /// <summary>Sets the weight and the time of the climbing clip, the weight of the swaying with the tram, and how far the shadow is raised, all from 0 to 1.</summary>
    void SetPose(float climbWeight, float climbTime, float swayWeight, float shadowLift)
    {
        tramMountState.Weight = climbWeight;
        tramMountState.NormalizedTime = climbTime;
        tramCharacter.weight = swayWeight;
        shadow.LocalPosition = shadowPosition + Axis.Up * ShadowLift * shadowLift;
        // In the higher halls, even the raised shadow would be visible.
        shadow.IsActive = shadowLift == 0;
    }

    public void SnapToTram()
    {
        agent.enabled = false;
        node.SetParent(tramMountTransform);
        node.SetPositionAndRotation(tramMountTransform.Position, tramMountTransform.Rotation);
        SetPose(1, 0, 1, 1);
        onTram = true;
    }

    public void MountTram(Action onFinished)
    {
        if (onTram || tram.velocity != 0)
        {
            onFinished?.Invoke();
            return;
        }
        mountAction = onFinished;
        onTram = true;
        StartCoroutine(WalkToTramAndClimb());
    }

    IEnumerator<Wait> WalkToTramAndClimb()
    {
        yield return StartCoroutine(characterManager.MoveToAndWait(tramMountTransform));
        agent.enabled = false;
        (entryPosition, entryForward) = (node.Position, node.Forward);
        movingToTram = true;
        moveTime = 0;
    }

    public void UnmountTram(Action onFinished)
    {
        if (!onTram || tram.velocity != 0) return;
        mountAction = onFinished;
        movingFromTram = true;
        moveTime = 0;
        agent.movesNode = false;
        agent.enabled = true;
        agent.destination = tramUnmountTransform.Position;
    }

    protected override void Update()
    {
        if (movingToTram) UpdateMounting();
        else if (movingFromTram) UpdateUnmounting();
    }

    void UpdateMounting()
    {
        moveTime = Motion.MoveTowards(moveTime, 1, ClimbSpeed * Clock.Delta);
        node.Position = Vector3.Lerp(entryPosition, tramMountTransform.Position, moveTime);
        node.Forward = Vector3.Lerp(entryForward, tramMountTransform.Forward, moveTime);
        SetPose(Lerp.Linear(0, 1, moveTime, 0, 0.25f), Lerp.EaseInOut(1, 0, moveTime), Lerp.Linear(0, 1, moveTime, 0.75f, 0.25f), Lerp.Linear(0, 1, moveTime, 0.5f, 0.5f));
        if (moveTime < 1) return;
        movingToTram = false;
        node.SetParent(tramMountTransform);
        InvokeMountAction();
    }

    void UpdateUnmounting()
    {
        moveTime = Motion.MoveTowards(moveTime, 1, ClimbSpeed * Clock.Delta);
        node.Position = Vector3.Lerp(tramMountTransform.Position, agent.destination, moveTime);
        SetPose(Lerp.Linear(1, 0, moveTime, 0.75f, 0.25f), Lerp.EaseInOut(0, 1, moveTime), Lerp.Linear(1, 0, moveTime, 0, 0.25f), Lerp.Linear(1, 0, moveTime, 0, 0.5f));
        characterManager.platform.SetIdleTime(0);
        if (moveTime < 1) return;
        movingFromTram = onTram = false;
        node.SetParent(null);
        agent.ClearPath();
        agent.movesNode = true;
        InvokeMountAction();
    }

    void InvokeMountAction()
    {
        var action = mountAction;
        mountAction = null;
        action?.Invoke();
    }
}
