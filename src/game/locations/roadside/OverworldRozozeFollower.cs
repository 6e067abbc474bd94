namespace Clv;

/// <summary>The bird keeps the truck company: she begins beside it, wherever the story has left it.</summary>
public class OverworldRozozeFollower : VexelBehavior
{
    protected override void Start()
    {
        var bird = Get<RozozeOverworldBird>();
        // The truck is put in its place one frame after the start.
        StartCoroutine(TimeUtils.DelayFrames(() =>
        {
            node.Position = bird.target.Position + Axis.Up + Axis.Right;
            bird.SetLastProperties();
        }, 2));
    }
}
