namespace Clv;

/// <summary>Somebody who works here, and looks up when one stays too long.</summary>
public abstract class BureauWorker : VexelBehavior
{
    /// <summary>The group leaves this one alone.</summary>
    public bool manual;
    public Node watchTarget;
    /// <summary>Turns no further, in degrees.</summary>
    public float watchTurnAngle = 45;
    public bool isWatching;
    /// <summary>Has heard that there is somebody, and finishes a word first. Whatever else it is told meanwhile is lost.</summary>
    public bool watchDispatched;
    public CharacterPointOfInterest poi;

    protected override void Create() => poi = Get<CharacterPointOfInterest>();

    public virtual void Watch(Node target) { }
    public virtual void Unwatch() { }

    /// <summary>Nobody reacts at once, and no two together.</summary>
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

    /// <summary>How far to the right of straight ahead a direction points: level, in degrees, and no further than it turns.</summary>
    protected float TurnTowards(Vector3 direction, Vector3 ahead, Vector3 right)
    {
        float angle = Rotations.Angle(direction, ahead);
        return Math.Clamp(Vector3.Dot(direction, right) < 0 ? -angle : angle, -watchTurnAngle, watchTurnAngle);
    }

    protected static Vector3 Level(Vector3 direction) => (direction with { Y = 0 }).Normalized();
}
