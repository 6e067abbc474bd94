namespace Clv;

/// <summary>Headings of the camera from which a part is visible, in degrees, and the node that its tab then follows.</summary>
public class BreakdownBikeDetailActorAngleRange
{
    public Node followTransform;
    public float minAngle, maxAngle = 360;
}

/// <summary>A part of the motorcycle that offers its action only while the camera can see it.</summary>
public class BreakdownBikeDetailActor : VexelBehavior
{
    public List<BreakdownBikeDetailActorAngleRange> actorAngleRanges = [];
    public Actor actor;

    protected override void Create() => actor = Get<Actor>();

    protected override void Update()
    {
        float heading = BreakdownBikeCameraOrigin.main.node.Euler.Y;
        var visibleRange = actorAngleRanges.Find(range => range.minAngle <= heading && heading <= range.maxAngle);
        actor.suppress = visibleRange == null;
        if (visibleRange == null) return;
        actor.track = visibleRange.followTransform;
        actor.tab?.SetTrackTransform(actor.track);
    }
}
