namespace Clv;

/// <summary>Starts the bird Rozoze beside the truck, wherever the truck is.</summary>
public class OverworldRozozeFollower : VexelBehavior
{
    protected override void Start()
    {
        var bird = Get<RozozeOverworldBird>();
        // The truck reaches its position one frame after the start.
        StartCoroutine(TimeUtils.DelayFrames(() =>
        {
            node.Position = bird.target.Position + Axis.Up + Axis.Right;
            bird.SetLastProperties();
        }, 2));
    }
}
