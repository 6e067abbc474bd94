namespace Clv;

/// <summary>Where a part of the motorcycle is seen from, in degrees of the view's heading, and where its sign then hangs.</summary>
public class BreakdownBikeDetailActorAngleRange
{
    public Node followTransform;
    public float minAngle, maxAngle = 360;
}

/// <summary>A part of the motorcycle that one can only talk about while one sees it.</summary>
public class BreakdownBikeDetailActor : VexelBehavior
{
    public List<BreakdownBikeDetailActorAngleRange> actorAngleRanges = [];
    public Actor actor;

    protected override void Create() => actor = Get<Actor>();

    protected override void Update()
    {
        float heading = BreakdownBikeCameraOrigin.main.node.Euler.Y;
        var seen = actorAngleRanges.Find(range => range.minAngle <= heading && heading <= range.maxAngle);
        actor.suppress = seen == null;
        if (seen == null) return;
        actor.track = seen.followTransform;
        actor.tab?.SetTrackTransform(actor.track);
    }
}
