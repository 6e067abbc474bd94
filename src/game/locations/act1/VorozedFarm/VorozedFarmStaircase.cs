/*
 * Plays a stairs clip that moves the companion's body while the node waits at the start, then
 * brings the node after it. WalkUp and WalkDown start Walk, which leads the companion to the
 * start, switches the agent off and blends the clip in. From then on LateUpdate holds the node in
 * place until the clip is over and FinishTransition hands control back. All steps read mode for
 * their direction, so a second walk must not begin before the first has ended.
 */
namespace Clv;

/// <summary>Takes a companion up and down the stairs.</summary>
public class VorozedFarmStaircase : VexelBehavior
{
    /// <summary>Speed at which the companion is moved to the start of the stairs, and turned towards them, per second.</summary>
    const float ApproachSpeed = 2;

    public string walkUpAnimationName, walkDownAnimationName;
    /// <summary>The body, which the clips of the stairs move away from the node.</summary>
    public Node root;
    public Node upStartPosition, downStartPosition, upEndPosition, downEndPosition;
    public CharacterManager manager;
    public CharacterCompanion companion;
    public bool transitionEnabled;
    /// <summary>0 up, 1 down.</summary>
    public int mode;

    ClipState current;

    bool IsGoingDown => mode == 1;
    string DirectionName => IsGoingDown ? "down" : "up";
    Node StartPosition => IsGoingDown ? downStartPosition : upStartPosition;

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        companion = Get<CharacterCompanion>();
        foreach (string clip in (string[])[walkUpAnimationName, walkDownAnimationName]) myAnimation[clip].Layer = 20;
    }

    public void WalkUp() => StartCoroutine(Walk(0));
    public void WalkDown() => StartCoroutine(Walk(1));

    IEnumerator<Wait> Walk(int newMode)
    {
        mode = newMode;
        if (companion.Exists()) companion.enabled = false;
        yield return StartCoroutine(manager.MoveToAndWait(StartPosition));
        EventManager.TriggerEvent("companion-start-stairs-" + DirectionName);
        manager.ClearMove(false);
        // LateUpdate places the node directly, and an active agent would work against it.
        manager.agent.enabled = false;
        if (!IsGoingDown) manager.SetMobility(0);
        current = myAnimation[IsGoingDown ? walkDownAnimationName : walkUpAnimationName];
        current.Time = current.Weight = 0;
        current.Enabled = true;
        myAnimation.Blend(current.Name, 1, 0.25f);
        // Set last, because LateUpdate reads current as soon as this is true.
        transitionEnabled = true;
    }

    protected override void LateUpdate()
    {
        if (!transitionEnabled) return;
        node.Position = Motion.MoveTowards(node.Position, StartPosition.Position, ApproachSpeed * Clock.Delta);
        node.Forward = Motion.MoveTowards(node.Forward, StartPosition.Forward, ApproachSpeed * Clock.Delta);
        if (current.NormalizedTime >= 1) FinishTransition();
    }

    void FinishTransition()
    {
        // The node must take over the body's position before the body is reset. The other way
        // round, the body would first return to the node, and the companion would end up back at
        // the start of the stairs.
        node.SetPositionAndRotation(root.Position, (IsGoingDown ? downEndPosition : upEndPosition).Rotation);
        root.LocalPosition = default;
        root.LocalRotation = Quaternion.Identity;
        current.Weight = 0;
        current.Enabled = transitionEnabled = false;
        // Applies the pose without the clip in this same frame, to match the reset body.
        myAnimation.Sample();
        manager.agent.enabled = true;
        // The mobility of 0 set on the way up stays in force upstairs and is lifted only here.
        if (IsGoingDown) manager.ClearMobility();
        if (companion.Exists()) companion.enabled = true;
        // Comes after the companion is switched on, so that a listener can switch it off again, as
        // MoveToTv does.
        EventManager.TriggerEvent("companion-end-stairs-" + DirectionName);
    }
}
