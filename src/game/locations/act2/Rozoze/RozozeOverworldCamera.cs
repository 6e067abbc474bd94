/*
 * Eases the camera's heading, sideways pivot, roll and position separately, on a rig of nested
 * nodes. Update sets pivot and roll first, because the compass and ChooseHeading read the view
 * direction that results from them. ChooseHeading picks targetForward from Rozoze's heading or
 * from the target, and LookAtCenter then blends in a look at the target. It has to run second,
 * since it uses the lockToBird and lookFactorMax that ChooseHeading has just set.
 */
namespace Clv;

/// <summary>The camera of the flight. It follows Rozoze and turns slowly to where she flies or where the player sends her.</summary>
[Order(10)]
public class RozozeOverworldCamera : VexelBehavior
{
    const float PivotSmoothTime = 3, RollSmoothTime = 6, HeadingSmoothTime = 3, LookSmoothTime = 1, PositionSmoothTime = 0.1f;
    /// <summary>In degrees per second.</summary>
    const float PivotSpeed = 10;
    const float MaxRoll = 60;

    public RozozeOverworldBird rozoze;
    public RozozeOverworldMarker marker;
    /// <summary>A child of this node.</summary>
    public Node pivot;
    /// <summary>A child of <see cref="pivot"/>.</summary>
    public Node lookAt;
    public Node compass;
    public float pivotMultiplier = 1, rollMultiplier = 1;
    /// <summary>If Rozoze's heading is closer than this to the right of the view, in degrees, the camera adopts it.</summary>
    public float lockThreshold = 45;

    public Camera mainCamera;
    public Node compassIcon;
    public float pivotAmount, pivotVelocity, rollAmount, rollVelocity;
    public float lookFactor, lookFactorTarget, lookFactorVelocity, lookFactorMax;
    public Vector3 forwardVelocity, targetForward, centerPosition, smoothPosition, positionVelocity;
    public bool lockToBird, lockToCenter;

    protected override void Start()
    {
        compassIcon = compass.Find("Icon");
        // Draw the compass below the notebook, like the buttons beside it.
        if (Canvas.Find(compass) is { } canvas) canvas.camera = LayerUtility.GetLayerCanvas(Layer.Overlay).camera;
        targetForward = GeometryUtils.Orthogonal(node.Forward);
        mainCamera = node.GetInChildren<Camera>();
        node.Position = smoothPosition = rozoze.node.Position;
    }

    protected override void Update()
    {
        pivotAmount = Maths.DampedSpring(pivotAmount, 2 * rozoze.orbitFactor * pivotMultiplier, ref pivotVelocity, PivotSmoothTime, PivotSpeed, Clock.Delta);
        pivot.LocalEuler = new Vector3(0, pivotAmount, 0);
        // The limit applies after the multiplier: a roll of 50 with a multiplier of 2 gives 60,
        // not 100.
        rollAmount = Maths.DampedSpring(rollAmount, Math.Clamp(rozoze.roll * rollMultiplier, -MaxRoll, MaxRoll), ref rollVelocity, RollSmoothTime);
        lookAt.LocalEuler = lookAt.LocalEuler with { Z = rollAmount };
        var viewDirection = GeometryUtils.Orthogonal(lookAt.Forward);
        // The angle is measured from the z axis towards x, so a view along positive x gives 90
        // degrees.
        compassIcon.LocalEuler = compassIcon.LocalEuler with { Z = Rotations.WrapAngle(MathF.Atan2(viewDirection.X, viewDirection.Z) * Rotations.ToDegrees) };

        ChooseHeading(viewDirection);
        node.Forward = Maths.DampedSpring(node.Forward, targetForward, ref forwardVelocity, HeadingSmoothTime);
        LookAtCenter();
        // Height is dropped, so her climbing and sinking doesn't lift the rig.
        smoothPosition = Maths.DampedSpring(smoothPosition, rozoze.node.Position with { Y = 0 }, ref positionVelocity, PositionSmoothTime);
        node.Position = smoothPosition;
    }

    void ChooseHeading(Vector3 viewDirection)
    {
        var heading = (rozoze.node.Forward with { Y = 0 }).Normalized();
        // Without a horizontal heading there is nothing to compare, so both locks, lookFactorMax
        // and targetForward keep their last values.
        if (heading == default) return;
        float angle = Rotations.Angle(heading, GeometryUtils.Orthogonal(lookAt.Right));
        // The further she flies from the right of the view, the more the camera may look at the
        // target. With a threshold of 45, an angle of 90 gives 0.25 and 180 gives 0.75.
        lookFactorMax = MathF.Max(angle - lockThreshold, 0) / 180;
        // The lock outlasts the angle that set it. Only hitTarget releases it, and being tested
        // afterwards it wins within the same frame.
        if (angle < lockThreshold) lockToBird = true;
        if (rozoze.hitTarget) lockToBird = false;
        else if (lockToBird)
        {
            targetForward = heading;
            return;
        }
        // Once the marker is shown, targetForward stays put and the camera completes its turn to
        // the last choice.
        if (!marker.hidden) return;
        var targetOffset = rozoze.target.Position - node.Position;
        // Close to the target its direction would swing wildly, so the present view is kept.
        // Further off, a target 90 degrees or more from the node's forward changes nothing.
        if (targetOffset.Length() < 0.5f * rozoze.orbitRadius) targetForward = viewDirection;
        else if (GeometryUtils.Orthogonal(targetOffset) is var targetDirection && Rotations.Angle(targetDirection, node.Forward) < 90) targetForward = targetDirection;
    }

    /// <summary>Turns the view towards the target once Rozoze has reached it.</summary>
    void LookAtCenter()
    {
        if (rozoze.atCenter && !lockToCenter && !lockToBird && !marker.hidden)
        {
            lockToCenter = true;
            // Copied once when the lock engages, so later moves of the target don't drag the view
            // along.
            centerPosition = rozoze.target.Position;
        }
        if (lockToBird || marker.hidden) lockToCenter = false;
        // After a release centerPosition remains, so the view eases back from it instead of
        // jumping.
        lookFactorTarget = lockToCenter ? lookFactorMax : 0;
        lookFactor = Maths.DampedSpring(lookFactor, lookFactorTarget, ref lookFactorVelocity, LookSmoothTime);
        var targetRotation = lookAt.Rotation;
        if (Rotations.LookRotation(centerPosition - lookAt.Position, lookAt.Up) is { } centerRotation) targetRotation = Quaternion.Lerp(targetRotation, centerRotation, lookFactor);
        // Closes a share of the remaining gap: about 2 percent in a frame of 0.02 seconds.
        mainCamera.node.Rotation = Quaternion.Slerp(mainCamera.node.Rotation, targetRotation, Math.Clamp(Clock.Delta, 0, 1));
    }
}
