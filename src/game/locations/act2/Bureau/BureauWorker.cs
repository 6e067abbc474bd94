namespace Clv;

/// <summary>A character who looks at the player character after some time.</summary>
public abstract class BureauWorker : VexelBehavior
{
    /// <summary>Ignored by <see cref="BureauWorkerTrigger"/>.</summary>
    public bool manual;
    public Node watchTarget;
    /// <summary>The largest turn to either side, in degrees.</summary>
    public float watchTurnAngle = 45;
    public bool isWatching;
    /// <summary>Whether a reaction is pending. Meanwhile, requests to watch or to look away are ignored.</summary>
    public bool watchDispatched;
    public CharacterPointOfInterest poi;

    protected override void Create() => poi = Get<CharacterPointOfInterest>();

    public virtual void Watch(Node target) { }
    public virtual void Unwatch() { }

    /// <summary>Runs a reaction after a random delay, so that the workers do not all turn at the same time.</summary>
    protected void React(Action reaction)
    {
        watchDispatched = true;
        StartCoroutine(TimeUtils.Delay(() =>
        {
            watchDispatched = false;
            reaction();
        }, SharedRandom.Range(0.1f, 3f)));
    }

    protected void LookAt(Node target)
    {
        if (poi.Exists()) poi.poi = target;
    }

    /// <summary>Returns the horizontal angle from <paramref name="forward"/> to <paramref name="direction"/> in degrees, positive to the right, and limited to <see cref="watchTurnAngle"/>.</summary>
    protected float GetTurnAngle(Vector3 direction, Vector3 forward, Vector3 right)
    {
        float angle = Rotations.Angle(direction, forward);
        return Math.Clamp(Vector3.Dot(direction, right) < 0 ? -angle : angle, -watchTurnAngle, watchTurnAngle);
    }

    protected static Vector3 ToHorizontal(Vector3 direction) => (direction with { Y = 0 }).Normalized();
}
