namespace Clv;

/// <summary>The camera looks at the centre of the hall. This moves it sideways if the player character would be near the edge of the view, or out of it.</summary>
public class HotmkCameraSidestep : VexelBehavior
{
    /// <summary>Fraction of half the view's width in which the player character can move before the camera follows.</summary>
    const float UsableFraction = 0.75f;
    const float SmoothTime = 1;

    float velocity;
    bool isSmoothing;

    protected override void Start() => StartCoroutine(TimeUtils.DelayFrames(() => isSmoothing = true, 4));

    protected override void LateUpdate()
    {
        if (HotmkCamera.main.player.OrNull() is not { } player || Camera.Main is not { } camera) return;
        float playerX = node.Parent.PointToLocal(player.node.Position).X;
        float halfWidth = MathF.Tan(camera.fieldOfView / 2 * Rotations.ToRadians) * camera.aspect * camera.node.LocalPosition.Z;
        float targetX = MathF.CopySign(MathF.Max(MathF.Abs(playerX) - halfWidth * UsableFraction, 0), playerX), currentX = node.LocalPosition.X;
        node.LocalPosition = node.LocalPosition with { X = isSmoothing ? Maths.DampedSpring(currentX, targetX, ref velocity, SmoothTime) : targetX };
    }
}
