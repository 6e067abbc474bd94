namespace Clv;

/// <summary>All that one sees of her. It follows her from frame to frame, where she herself moves by the steps of the simulation.</summary>
[Order(5)]
public class RozozeOverworldWings : VexelBehavior
{
    const float SmoothTime = 0.1f, Turning = 60;

    public Vector3 positionVelocity;
    /// <summary>Kept here, as it may stand below her and be carried along.</summary>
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
