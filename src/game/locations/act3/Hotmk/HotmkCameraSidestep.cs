namespace Clv;

/// <summary>The camera looks at the centre of the hall. In a narrow window, this moves it sideways if the player would be out of view.</summary>
public class HotmkCameraSidestep : VexelBehavior
{
    /// <summary>Fraction of half the view's width in which the player can move before the camera follows.</summary>
    const float Room = 0.75f;
    const float Smoothing = 1;

    float velocity;
    bool arrived;

    protected override void Start() => StartCoroutine(TimeUtils.DelayFrames(() => arrived = true, 4));

    protected override void LateUpdate()
    {
        if (HotmkCamera.main.player.OrNull() is not { } player || Camera.Main is not { } camera) return;
        float across = node.Parent.PointToLocal(player.node.Position).X;
        float half = MathF.Tan(camera.fieldOfView / 2 * Rotations.ToRadians) * camera.aspect * camera.node.LocalPosition.Z;
        float goal = MathF.CopySign(MathF.Max(MathF.Abs(across) - half * Room, 0), across), now = node.LocalPosition.X;
        node.LocalPosition = node.LocalPosition with { X = arrived ? Maths.DampedSpring(now, goal, ref velocity, Smoothing) : goal };
    }
}
