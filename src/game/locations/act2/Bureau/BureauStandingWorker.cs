namespace Clv;

/// <summary>Stands about with something in hand, and turns from the hips to whom it watches.</summary>
public class BureauStandingWorker : BureauWorker
{
    public Node defaultTarget;
    public Node torso;
    public Vector3 turnEulers, turnVelocity;

    protected override void Start()
    {
        LookAt(defaultTarget);
        myAnimation.Play("StandingWorkerIdle").normalizedTime = SharedRandom.Value;
        turnEulers = Signed(torso.LocalEuler);
    }

    protected override void LateUpdate()
    {
        var goal = Signed(torso.LocalEuler);
        if (isWatching && watchTarget.Exists())
        {
            torso.LookAt(watchTarget.Position);
            // The spine runs along y.
            goal.Y = Math.Clamp(Signed(torso.LocalEuler).Y, -watchTurnAngle, watchTurnAngle);
        }
        turnEulers = Maths.DampedSpring(turnEulers, goal, ref turnVelocity, 1);
        torso.LocalEuler = turnEulers;
    }

    // Read from 0 to 360, an upright back sways through a whole turn.
    static Vector3 Signed(Vector3 degrees) => new(Signed(degrees.X), Signed(degrees.Y), Signed(degrees.Z));
    static float Signed(float degrees) => degrees > 180 ? degrees - 360 : degrees;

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
