/*
 * Moves a cat along the line between two endpoints and blends its clips by speed. Update advances
 * the position as a fraction of the path, derives a normalized speed from its velocity, and passes
 * that to the animation and the transform. Once the cat has stopped, a random wait runs down and
 * NextSpot swaps the target. A jump can be started at any moment and is blended in by its own
 * weight, without touching this cycle.
 */
namespace Clv;

/// <summary>A cat that walks to and fro between two positions, and waits for a while at each.</summary>
public class GroveCat : VexelBehavior
{
    /// <summary>
    /// Shared by all cats, whereas speedCap is set per cat. maxSpeed does not limit the movement;
    /// it is the speed that counts as 1 for the blending.
    /// </summary>
    public static float acceleration = 3, maxSpeed = 3, walkSpeed = 1, runSpeed = 1.5f, jumpSpeed = 0.8f;

    public Node endpoint1, endpoint2;
    public float speedCap = 3;
    /// <summary>Shortest and longest wait, in seconds.</summary>
    public Vector2 waitRange = new(5, 10);
    public float distance;
    /// <summary>From 0 at <see cref="endpoint1"/> to 1 at <see cref="endpoint2"/>, and the speed at which this changes.</summary>
    public float position, positionTarget, positionVelocity;
    public Quaternion moveRotation = Quaternion.Identity;
    public float waitTimeout;
    public bool isMoving;
    public float timeOffset;
    public float idleWeight = 1, idleTarget = 1, idleVelocity;
    public ClipState idle, walk, run, jump;

    protected override void Create()
    {
        distance = Vector3.Distance(endpoint1.LocalPosition, endpoint2.LocalPosition);
        ChooseWaitTime();
        timeOffset = SharedRandom.Value;

        (idle, walk, run, jump) = (myAnimation["CatIdle"], myAnimation["CatWalk"], myAnimation["CatRun"], myAnimation["CatJump"]);
        (idle.Layer, walk.Layer, run.Layer, jump.Layer) = (10, 2, 2, 12);
        idle.Enabled = walk.Enabled = run.Enabled = true;
        (idle.Weight, walk.Weight, run.Weight, jump.Weight) = (1, 1, 0, 0);
        jump.Speed = jumpSpeed;
        idle.NormalizedTime = SharedRandom.Value;
        walk.NormalizedTime = run.NormalizedTime = timeOffset;
    }

    void ChooseWaitTime() => waitTimeout = SharedRandom.Range(waitRange.X, waitRange.Y);

    protected override void Update()
    {
        // Dividing by the distance turns metres into path fractions: on a 6 m path, a cap of 3
        // becomes 0.5 per second.
        position = Maths.AccelerateTowards(position, positionTarget, ref positionVelocity, acceleration / distance, speedCap / distance);
        float speed = MathF.Abs(positionVelocity) * distance / maxSpeed;
        UpdateAnimation(speed);
        UpdateTransform(speed);
        UpdateJump();
        // NextSpot runs after this test, because a cat that still stands would otherwise be marked
        // as arrived at once.
        if (speed == 0 && isMoving)
        {
            isMoving = false;
            ChooseWaitTime();
        }
        // A wait chosen as 0 would never run out here, so waitRange has to stay above 0.
        if (isMoving || waitTimeout <= 0) return;
        waitTimeout = Motion.MoveTowards(waitTimeout, 0, Clock.Delta);
        if (waitTimeout == 0) NextSpot();
    }

    void UpdateAnimation(float speed)
    {
        idleTarget = speed < 0.1f ? 1 : 0;
        idle.Weight = idleWeight = Maths.DampedSpring(idleWeight, idleTarget, ref idleVelocity, 0.5f);
        // Walk gives way to run between speeds 0.4 and 0.6, which is 1.2 to 1.8 m/s with a
        // maxSpeed of 3.
        walk.Weight = Lerp.EaseInOut(1, 0, speed, 0.4f, 0.2f);
        run.Weight = Lerp.EaseInOut(0, 1, speed, 0.4f, 0.2f);
        walk.Speed = run.Speed = walkSpeed + Math.Clamp(speed, 0, 1) * (runSpeed - walkSpeed);
        // Keep the paws of both clips in step.
        run.NormalizedTime = walk.NormalizedTime;
    }

    void UpdateTransform(float speed)
    {
        node.LocalPosition = Vector3.Lerp(endpoint1.LocalPosition, endpoint2.LocalPosition, Math.Clamp(position, 0, 1));
        var endpoint = positionTarget == 1 ? endpoint2 : endpoint1;
        node.LocalRotation = Quaternion.Slerp(endpoint.LocalRotation, moveRotation, Lerp.EaseInOut(0, 1, speed, 0, 0.5f));
    }

    void UpdateJump()
    {
        if (!jump.Enabled) return;
        float t = jump.NormalizedTime;
        jump.Weight = Lerp.EaseInOut(0, 1, t, 0, 0.2f) * Lerp.EaseInOut(1, 0, t, 0.8f, 0.2f);
        if (t >= 1) (jump.Enabled, jump.Weight) = (false, 0);
    }

    public void NextSpot()
    {
        positionTarget = positionTarget != 0 ? 0 : 1;
        var (from, to) = positionTarget == 1 ? (endpoint1, endpoint2) : (endpoint2, endpoint1);
        // Keeps the last direction if no rotation is returned.
        moveRotation = Rotations.LookRotation((to.LocalPosition - from.LocalPosition).Normalized()) ?? moveRotation;
        isMoving = true;
    }

    public void Jump()
    {
        jump.NormalizedTime = 0;
        jump.Weight = 0;
        jump.Enabled = true;
    }
}
