namespace Clv;

/// <summary>Range of the camera's heading in degrees, and the node that the tab follows in it.</summary>
public class BreakdownBikeDetailActorAngleRange
{
    public Node followTransform;
    public float minAngle, maxAngle = 360;
}

/// <summary>A part of the motorcycle. Its tab follows the node of the first range that fits the camera's heading. If none fits, its action is hidden.</summary>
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
