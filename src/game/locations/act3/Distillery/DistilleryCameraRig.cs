namespace Clv;

/// <summary>Chooses between the distillery's views, and turns them all a little about what they show.</summary>
public class DistilleryCameraRig : VexelBehavior
{
    /// <summary>How steeply one looks down, from where, and how far the views turn to either side.</summary>
    const float Steepness = -20, Heading = 45, Swing = 15;
    /// <summary>How much of the player's way the view from the hill goes along.</summary>
    const float Drift = 0.3f;

    public static DistilleryCameraRig main;

    public float minFov, maxFov;
    public CameraActor raveravActor, vidizazovActor;
    public Node vidizazovOffset, raveravOffset, raveravOffsetOrigin;
    public float initialPivot;
    public Collider controlRoomGamepadCollider, surfaceGamepadCollider;

    public float pivot, pivotTarget, pivotVelocity;
    public CameraRig rig;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
        rig = Get<CameraRig>();
    }

    protected override void Start()
    {
        if (!GameStateManager.CheckCondition("distillery-met-vidizazov", false)) pivot = initialPivot;
        if (!GameStateManager.CheckCondition("distillery-completed-graveyard", false)) raveravActor.hintOverride = Find("MausoleumHint");
    }

    protected override void LateUpdate()
    {
        pivot = Maths.AccelerateTowards(pivot, pivotTarget, ref pivotVelocity, 0.1f, 0.05f);
        foreach (var offset in (Node[])[vidizazovOffset, raveravOffset])
            offset.LocalEuler = new(Steepness, Heading - Swing * pivot, 0);
        raveravOffset.Position = raveravOffsetOrigin.Position + Drift * (raveravActor.node.Position - raveravOffsetOrigin.Position);
    }
}
