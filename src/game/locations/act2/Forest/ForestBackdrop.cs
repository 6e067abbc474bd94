namespace Clv;

/// <summary>Hills and clouds, which follow the camera because they are far away.</summary>
public class ForestBackdrop : VexelBehavior
{
    /// <summary><see cref="HillParallax"/> is the fraction of the camera's movement that the hills follow. The clouds start again after <see cref="CloudLoopLength"/> metres.</summary>
    const float HillParallax = 0.9f, CloudSpeed = 0.1f, CloudLoopLength = 70;

    public Node clouds, hills;

    protected override void LateUpdate()
    {
        if (Camera.Main is not { } camera) return;
        float x = camera.node.Position.X;
        node.Position = node.Position with { X = x };
        hills.Position = hills.Position with { X = HillParallax * x };
        clouds.LocalPosition = clouds.LocalPosition with { X = Clock.Cycle(CloudSpeed, CloudLoopLength) };
    }
}
