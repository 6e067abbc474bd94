namespace Clv;

/// <summary>Rozoze, who goes round above the museum, now and then with a house in her claws. The node is the middle of the circle.</summary>
public class MuseumRozozeCircling : VexelBehavior
{
    /// <summary>Degrees away from the middle of the picture: there she is watched, and there she may turn round.</summary>
    const float Ahead = 20, Behind = 120;

    public Node cameraPivot, rozoze;
    /// <summary>What she may carry, one at a time.</summary>
    public Node[] payloads = [];
    /// <summary>Degrees a second.</summary>
    public float speed = 1;
    /// <summary>Metres up and down with each beat of the wings.</summary>
    public float bob = 2;
    /// <summary>Beats a second.</summary>
    public float flapSpeed = 1;
    public float lift, bank;
    public int direction = 1, payloadIndex;
    public bool changeDirection;
    public ClipState flap;

    /// <summary>Degrees between her and the middle of what the camera sees.</summary>
    float offCourse => Rotations.Angle(node.Forward, Viewed);
    Vector3 Viewed => -cameraPivot.Forward;
    public bool rozozeInView => offCourse < 90;

    protected override void Start()
    {
        flap = rozoze.Get<ClipPlayer>()["RozozeFlightFlap"];
        if (flap != null) (flap.enabled, flap.weight, flap.normalizedSpeed) = (true, 1, flapSpeed);
        bank = Signed(rozoze.LocalEuler.Z);
        foreach (var payload in payloads) payload.Active = false;
    }

    static float Signed(float degrees) => degrees > 180 ? degrees - 360 : degrees;

    protected override void LateUpdate()
    {
        if (flap != null) flap.normalizedSpeed = flapSpeed;
        lift = -MathF.Sin(MathF.Tau * (flap?.normalizedTime ?? 0) - MathF.PI / 4);
        node.LocalEuler = node.LocalEuler with { Y = node.LocalEuler.Y + Clock.Delta * speed * direction };
        rozoze.LocalPosition = rozoze.LocalPosition with { Y = lift * bob };
        rozoze.LocalEuler = new Vector3(rozoze.LocalEuler.X, direction == 1 ? 0 : 180, bank * direction);
        changeDirection |= offCourse < Ahead;
        if (changeDirection && offCourse > Behind) TurnRound();
    }

    /// <summary>Out of sight, and with something else in her claws.</summary>
    void TurnRound()
    {
        changeDirection = false;
        direction = -direction;
        payloadIndex = (payloadIndex + 1) % payloads.Length;
        bool carries = Viewed.X * direction < 0;
        for (int i = 0; i < payloads.Length; i++) payloads[i].Active = carries && i == payloadIndex;
    }
}
