namespace Clv;

/// <summary>The visible model of Rozoze. It follows her smoothly in each frame, because she moves in physics steps.</summary>
[Order(5)]
public class RozozeOverworldWings : VexelBehavior
{
    /// <summary>Smoothing time of the position, in seconds.</summary>
    const float SmoothTime = 0.1f;
    /// <summary>Rate at which the model's rotation approaches Rozoze's, per second.</summary>
    const float RotationAdjustRate = 60;

    public Vector3 positionVelocity;
    /// <summary>Stored here, because this node may be a child of hers and would move with her.</summary>
    Vector3 position;
    Quaternion rotation;

    protected override void Start()
    {
        var bird = RozozeOverworldBird.main.node;
        (position, rotation) = (bird.Position, bird.Rotation);
    }

    protected override void Update()
    {
        var bird = RozozeOverworldBird.main.node;
        position = Maths.DampedSpring(position, bird.Position, ref positionVelocity, SmoothTime);
        rotation = Quaternion.Slerp(rotation, bird.Rotation, Math.Clamp(RotationAdjustRate * Clock.Delta, 0, 1));
        (node.Position, node.Rotation) = (position, rotation);
    }
}
