namespace Clv;

/// <summary>The visible model of Rozoze. It follows her smoothly in each frame, because she moves in physics steps.</summary>
[Order(5)]
public class RozozeOverworldWings : VexelBehavior
{
    const float SmoothTime = 0.1f, Turning = 60;

    public Vector3 positionVelocity;
    /// <summary>Stored here, because this node may be a child of hers and would move with her.</summary>
    Vector3 place;
    Quaternion turn;

    protected override void Start()
    {
        var bird = RozozeOverworldBird.main.node;
        (place, turn) = (bird.Position, bird.Rotation);
    }

    protected override void Update()
    {
        var bird = RozozeOverworldBird.main.node;
        place = Maths.DampedSpring(place, bird.Position, ref positionVelocity, SmoothTime);
        turn = Quaternion.Slerp(turn, bird.Rotation, Math.Clamp(Turning * Clock.Delta, 0, 1));
        (node.Position, node.Rotation) = (place, turn);
    }
}
