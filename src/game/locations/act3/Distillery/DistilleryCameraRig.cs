/*
 * Turns game events into camera state. Start looks up the views, registers the listeners and
 * places the shuttle view; after that, event handlers blend the weights of the views and set
 * shuttleMounted, conversing, shuttleFocusTransform and the actors' hintOverride. LateUpdate reads
 * this state in each frame and eases positions, angles and fields of view towards the targets that
 * follow from it. Several handlers share vidizazovActor.hintOverride, so each one has to respect a
 * hint that another has set.
 */
namespace Clv;

/// <summary>Moves the camera views of the distillery, and blends between them.</summary>
public partial class DistilleryCameraRig : VexelBehavior
{
    [Singleton] public static DistilleryCameraRig main;

    /// <summary>Fields of view of the shuttle view and of Vidizazov's view, in degrees: usually, and while the shuttle is driving.</summary>
    public float minFov, maxFov;
    public CameraActor raveravActor, vidizazovActor;
    public CharacterManager shuttleDriver, ravida;
    public Node shuttleOrigin, shuttleFocus, shuttleLookAt, shuttleHint;
    /// <summary>Pivots of the views. All of them turn with <see cref="pivot"/>.</summary>
    public Node shuttleOffset, vidizazovOffset, pewOffset, raveravOffset, truckOffset;
    public Node raveravOffsetOrigin;
    public Node pewHint, pewLookAt, pewLookAtTarget;
    public Node vidizazovDialogHint, asideDialogHint;
    public float initialPivot;
    public Node gristMillFocusTransform, stillNeckFocusTransform, stillCondenserFocusTransform, powerTransformersFocusTransform;
    /// <summary>Limits of the marker: around the yard underground, and on the surface until the church is open.</summary>
    public Collider controlRoomGamepadCollider, surfaceGamepadCollider;

    /// <summary>The object beside the road that the current conversation is about. The shuttle view looks at it, and the leading light shines on it.</summary>
    public Node shuttleFocusTransform;
    /// <summary>
    /// Set by the volume that contains the player character. A volume clears it only if it still
    /// holds that volume, so leaving one does not remove the hint of another.
    /// </summary>
    public DistilleryCameraHint hint;
    /// <summary>
    /// The views' yaw is 45 - 15 * pivot degrees, so a pivot of 1 gives 30 and -1 gives 60. The
    /// value eases towards pivotTarget, which is chosen anew in each frame.
    /// </summary>
    public float pivot, pivotTarget, pivotVelocity;
    public float height, heightTarget, heightVelocity;
    public CameraRig rig;
    public CameraControl shuttleControl, vidizazovControl, truckControl, hardhatsControl;
    public bool shuttleMounted;
    public Vector3 shuttleOriginVelocity, shuttleFocusVelocity;
    public float shuttleFovTarget, shuttleFovVelocity;
    /// <summary>
    /// Between minFov and minMinMinMinFov, by the height of vidizazovActor: half way at 5, and all
    /// the way from 10 upwards. In an area only for the shuttle it stays at minFov.
    /// </summary>
    public float minFovAdjusted;
    /// <summary>Field of view on the surface, in degrees. Underground, the views widen towards it with height.</summary>
    public float minMinMinMinFov;
    public bool conversing;
    public DistilleryShuttleMarkerHint[] markerHints = [];

    static DistilleryShuttle Shuttle => DistilleryShuttle.main;

    protected override void Create()
    {
        rig = Get<CameraRig>();
    }

    protected override void Start()
    {
        shuttleControl = rig.controls["Shuttle"];
        vidizazovControl = rig.controls["Vidizazov"];
        truckControl = rig.controls["Truck"];
        hardhatsControl = rig.controls["Hardhats"];
        // Must be read before Snap, which computes minFovAdjusted from it. The field of view of
        // Vidizazov's view is set after Snap for the same reason.
        minMinMinMinFov = rig.controls["Raverav"].fieldOfView;
        AddListeners();
        Snap();
        Marker.main.OnTargetSet = OnMarkerTargetSet;
        Marker.main.MoveToFollower();
        // Only the starting value: LateUpdate then eases the pivot from here to its target, so the
        // view turns slowly away from it.
        if (!IsMet("distillery-met-vidizazov")) pivot = initialPivot;
        markerHints = [.. Stage.FindAll<DistilleryShuttleMarkerHint>()];
        vidizazovControl.fieldOfView = minFovAdjusted;
        if (!IsMet("distillery-completed-graveyard")) raveravActor.hintOverride = Find("MausoleumHint");
    }

    // ---- events

    void AddListeners()
    {
        // The shuttle's focus and field of view change as soon as it is mounted, but its view is
        // blended in only when the passengers have mounted too. A look-at target stays until the
        // conversation ends.
        foreach (var (name, action) in (ReadOnlySpan<(string, Action)>)[
            ("mount-shuttle", () => shuttleMounted = true),
            ("shuttle-passengers-mounted", () => rig.Blend("Shuttle", 1, 1)),
            ("pew-collect-passengers", OnPewCollectPassengers),
            ("pew-release-passengers", OnPewReleasePassengers),
            ("pew-move-to-top", OnPewMoveToTop),
            ("pew-move-to-bottom", OnPewMoveToBottom),
            ("visitors-collected", () => vidizazovActor.hintOverride = null),
            ("start-conversation", OnStartConversation),
            ("actor-start-conversation", OnStartConversation),
            ("end-conversation", OnEndConversation),
            ("start-truck-tour", () => BlendTruck(1)),
            ("end-truck-tour", () => BlendTruck(0)),
            ("look-at-grist-mill", () => shuttleFocusTransform = gristMillFocusTransform),
            ("look-at-still-neck", () => shuttleFocusTransform = stillNeckFocusTransform),
            ("look-at-still-condenser", () => shuttleFocusTransform = stillCondenserFocusTransform),
            ("look-at-power-transformers", () => shuttleFocusTransform = powerTransformersFocusTransform)])
            EventManager.AddEventListener(name, action);
        DistilleryShuttle.AddDismountListener(OnDismountShuttle);
    }

    public void OnDismountShuttle()
    {
        shuttleMounted = false;
        // Where only the shuttle can go, its view keeps full weight, and with it the marker's
        // limit around the shuttle.
        rig.Blend("Shuttle", Shuttle.shuttleOnlyArea ? 1 : 0, 1);
    }

    public void OnEnterHardhatRoom() => BlendHardhats(1);
    public void OnExitHardhatRoom() => BlendHardhats(0);

    /// <summary>
    /// The distance serves as the duration, so views that are 3 apart blend with a duration of 3,
    /// and the camera's speed stays about the same.
    /// </summary>
    void BlendHardhats(float weight) => rig.Blend("Hardhats", weight, Vector3.Distance(vidizazovControl.node.Position, hardhatsControl.node.Position));
    void BlendTruck(float weight) => rig.Blend("Truck", weight, Vector3.Distance(Shuttle.node.Position, DistilleryTruckTour.main.node.Position));

    void OnPewCollectPassengers()
    {
        vidizazovActor.hintOverride = pewHint;
        rig.Blend("Pew", 1, 3);
    }

    void OnPewReleasePassengers()
    {
        Marker.main.MoveToFollower();
        // The ride up disables vidizazovActor without enabling raveravActor, so the actor of the
        // current player character is enabled here. It snaps to the pew before the pew's view
        // fades out.
        var actor = DistilleryBlocking.main.raveravIsPlayer ? raveravActor : vidizazovActor;
        actor.enabled = true;
        actor.SnapToPosition(pewHint.Position);
        rig.Blend("Pew", 0, 3);
    }

    void OnPewMoveToTop()
    {
        vidizazovActor.enabled = false;
        BlendLevels(0, 1);
    }

    void OnPewMoveToBottom()
    {
        raveravActor.enabled = false;
        vidizazovActor.enabled = true;
        vidizazovActor.hintOverride = pewHint;
        vidizazovActor.SnapToPosition(pewHint.Position);
        BlendLevels(1, 1);
    }

    /// <summary>Gives the underground view the weight <paramref name="undergroundWeight"/>, and the surface view the rest.</summary>
    public void BlendLevels(float undergroundWeight, float duration)
    {
        rig.Blend("Vidizazov", undergroundWeight, duration);
        rig.Blend("Raverav", 1 - undergroundWeight, duration);
    }

    void OnStartConversation()
    {
        conversing = true;
        // A hint that is already set, such as the pew or the mounted shuttle, takes precedence.
        // This also makes a second start event harmless to the hint.
        if (vidizazovActor.hintOverride.Exists()) return;
        // With no current actor or no active action this is false, and the ordinary dialog hint is
        // used.
        bool isAside = Actor.current.OrNull()?.activeAction.OrNull()?.action == "Companion";
        vidizazovActor.hintOverride = isAside ? asideDialogHint : vidizazovDialogHint;
        vidizazovActor.SnapTargetToDestination();
    }

    void OnEndConversation()
    {
        conversing = false;
        // Clears only the two hints that a conversation sets, so that one for the pew or the
        // shuttle survives it.
        if (vidizazovActor.hintOverride == vidizazovDialogHint || vidizazovActor.hintOverride == asideDialogHint) vidizazovActor.hintOverride = null;
        shuttleFocusTransform = null;
    }
}
