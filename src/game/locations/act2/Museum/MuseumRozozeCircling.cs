namespace Clv;

/// <summary>Rozoze as she circles above the museum, sometimes with an object in her claws. The node is the centre of the circle.</summary>
public class MuseumRozozeCircling : VexelBehavior
{
    /// <summary>Once <see cref="angleToView"/> has been below this, in degrees, Rozoze turns round when she is out of view.</summary>
    const float WatchedAngle = 20;
    /// <summary>Value of <see cref="angleToView"/> beyond which she turns round, in degrees.</summary>
    const float ReverseAngle = 120;

    public Node cameraPivot, rozoze;
    /// <summary>Objects that she carries, one at a time.</summary>
    public Node[] payloads = [];
    /// <summary>In degrees per second.</summary>
    public float speed = 1;
    /// <summary>Amplitude in metres of her movement up and down with each wing beat.</summary>
    public float bob = 2;
    /// <summary>Wing beats per second.</summary>
    public float flapSpeed = 1;
    public float lift, bank;
    public int direction = 1, payloadIndex;
    public bool changeDirection;
    public ClipState flap;

    /// <summary>Angle between Rozoze and the direction of the camera, in degrees.</summary>
    float angleToView => Rotations.Angle(node.Forward, ViewDirection);
    Vector3 ViewDirection => -cameraPivot.Forward;
    public bool rozozeInView => angleToView < 90;

    protected override void Start()
    {
        flap = rozoze.Get<ClipPlayer>()["RozozeFlightFlap"];
        if (flap != null) (flap.Enabled, flap.Weight, flap.NormalizedSpeed) = (true, 1, flapSpeed);
        bank = ToSignedAngle(rozoze.LocalEuler.Z);
        foreach (var payload in payloads) payload.IsActive = false;
    }

    static float ToSignedAngle(float degrees) => degrees > 180 ? degrees - 360 : degrees;

    protected override void LateUpdate()
    {
        if (flap != null) flap.NormalizedSpeed = flapSpeed;
        lift = -MathF.Sin(MathF.Tau * (flap?.NormalizedTime ?? 0) - MathF.PI / 4);
        node.LocalEuler = node.LocalEuler with { Y = node.LocalEuler.Y + Clock.Delta * speed * direction };
        rozoze.LocalPosition = rozoze.LocalPosition with { Y = lift * bob };
        rozoze.LocalEuler = new Vector3(rozoze.LocalEuler.X, direction == 1 ? 0 : 180, bank * direction);
        changeDirection |= angleToView < WatchedAngle;
        if (changeDirection && angleToView > ReverseAngle) ReverseDirection();
    }

    /// <summary>Reverses her direction, and changes what she carries.</summary>
    void ReverseDirection()
    {
        changeDirection = false;
        direction = -direction;
        payloadIndex = (payloadIndex + 1) % payloads.Length;
        bool isCarrying = ViewDirection.X * direction < 0;
        for (int i = 0; i < payloads.Length; i++) payloads[i].IsActive = isCarrying && i == payloadIndex;
    }
}
