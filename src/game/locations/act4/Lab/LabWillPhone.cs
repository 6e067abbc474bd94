/*
 * Will and the cat each have a timer that picks a new target when it reaches 0, after which the
 * pose eases towards that target. They meet in one place: while the cat looks up at Will, his
 * target is held at 0.
 */
namespace Clv;

/// <summary>Moves the heads of Will, who is on the telephone, and of the cat beside him.</summary>
public class LabWillPhone : VexelBehavior
{
    /// <summary>
    /// Index into catPoses, so it depends on the order of that array.
    /// </summary>
    const int LookingUpPose = 1;

    /// <summary>Ahead, up at Will, right, left, and at her own back.</summary>
    static readonly Vector3[] catPoses = [new(0, 0, 0), new(-50, 30, 0), new(0, 40, 0), new(0, -40, 0), new(40, -75, 0)];

    public Node willHead, willNeck, catHead;
    public float willLookTimeout, catLookTimeout;
    public float willLook, willTarget, willVelocity;
    public int catPose;
    public Vector3 catLook, catTarget, catVelocity;

    protected override void Start() => catLook = catTarget = catPoses[0];

    protected override void LateUpdate()
    {
        willLookTimeout = Motion.MoveTowards(willLookTimeout, 0, Clock.Delta);
        willLook = Maths.AccelerateTowards(willLook, willTarget, ref willVelocity, 1);
        Nod(willHead);
        Nod(willNeck);
        if (willLookTimeout == 0)
        {
            willLookTimeout = SharedRandom.Range(5, 20);
            willTarget = willTarget == 0 ? 1 : 0;
        }

        catLookTimeout = Motion.MoveTowards(catLookTimeout, 0, Clock.Delta);
        catLook = Maths.AccelerateTowards(catLook, catTarget, ref catVelocity, 100);
        catHead.LocalEuler = catLook;
        if (catLookTimeout == 0) ChooseCatPose();
        // Comes after Will's own timer, so it also cancels a 1 chosen in this frame.
        if (catPose == LookingUpPose) willTarget = 0;
    }

    /// <summary>
    /// Replaces only the pitch, by up to 10 degrees on each bone, and leaves Y and Z as they are.
    /// </summary>
    void Nod(Node bone) => bone.LocalEuler = bone.LocalEuler with { X = 10 * willLook };

    void ChooseCatPose()
    {
        catLookTimeout = SharedRandom.Range(5, 20);
        int next;
        // A random value of 1 would give index 5, one past the end, so the index is limited to 4.
        // Drawing repeats until the pose differs from the present one, which needs at least two
        // poses.
        do next = Math.Min((int)(SharedRandom.Value * catPoses.Length), catPoses.Length - 1);
        while (next == catPose);
        catPose = next;
        catTarget = catPoses[next];
    }
}
