namespace Clv;

/// <summary>A standing character who turns the upper body towards the player character.</summary>
public class BureauStandingWorker : BureauWorker
{
    public Node defaultTarget;
    public Node torso;
    public Vector3 turnEulers, turnVelocity;

    protected override void Start()
    {
        LookAt(defaultTarget);
        myAnimation.Play("StandingWorkerIdle").NormalizedTime = SharedRandom.Value;
        turnEulers = ToSignedAngles(torso.LocalEuler);
    }

    protected override void LateUpdate()
    {
        var targetAngles = ToSignedAngles(torso.LocalEuler);
        if (isWatching && watchTarget.Exists())
        {
            torso.LookAt(watchTarget.Position);
            // Turn without leaning: y is the axis of the spine.
            targetAngles.Y = Math.Clamp(ToSignedAngles(torso.LocalEuler).Y, -watchTurnAngle, watchTurnAngle);
        }
        turnEulers = Maths.DampedSpring(turnEulers, targetAngles, ref turnVelocity, 1);
        torso.LocalEuler = turnEulers;
    }

    // Angles from 0 to 360 would make an upright torso, which sways around 0, blend through a full turn.
    static Vector3 ToSignedAngles(Vector3 degrees) => new(ToSignedAngle(degrees.X), ToSignedAngle(degrees.Y), ToSignedAngle(degrees.Z));
    static float ToSignedAngle(float degrees) => degrees > 180 ? degrees - 360 : degrees;

    public override void Watch(Node target)
    {
        if (!watchDispatched) React(() =>
        {
            watchTarget = target;
            LookAt(target);
            isWatching = true;
        });
    }

    public override void Unwatch()
    {
        if (isWatching && !watchDispatched) React(() =>
        {
            watchTarget = null;
            LookAt(defaultTarget);
            isWatching = false;
        });
    }
}
