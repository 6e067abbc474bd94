namespace Clv;

/// <summary>A backdrop that follows the camera, because it is far away.</summary>
public class ForestBackdrop : VexelBehavior
{
    /// <summary>Fraction of the camera's movement that the hills follow.</summary>
    const float HillParallax = 0.9f;
    /// <summary>In metres per second.</summary>
    const float CloudSpeed = 0.1f;
    /// <summary>Distance after which the clouds start again, in metres.</summary>
    const float CloudLoopLength = 70;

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
