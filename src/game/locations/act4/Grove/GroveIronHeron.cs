namespace Clv;

/// <summary>The Iron Heron, a ship that passes once. Her mechanical herons look round, and her flaps and flags keep moving.</summary>
public class GroveIronHeron : VexelBehavior
{
    /// <summary>Maximum speed of a heron's head in degrees per second, which it reaches within one second.</summary>
    const float HeadSpeed = 90;
    /// <summary>How far a head turns to either side, in degrees.</summary>
    const float MaxHeadAngle = 80;
    /// <summary>How far a tail swings to either side, in degrees.</summary>
    const float MaxTailAngle = 30;
    /// <summary>Factor for the ship's speed while the ship catches up with the text, and the change of this factor per second.</summary>
    const float CatchUpFactor = 4;

    public class Flap
    {
        /// <summary>Phase offset in half cycles, 0 to 1.</summary>
        public float offset;
        public Node bone;
    }

    public class Head
    {
        public float waitTimeout, angle, angleTarget, angleVelocity;
        public Node bone;
    }

    public class Tail
    {
        public float timeOffset;
        public Node bone;
    }

    [Singleton] public static GroveIronHeron main;

    /// <summary>Fraction of the path per second.</summary>
    public float speed = 0.02f;
    public Node startTransform, endTransform;
    public Node wobbleTransform, armatureTransform, shipModel;
    /// <summary>In radians per second, and in degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    public float flapSpeed, flapAmplitude;
    public GlowSprite glow;
    public List<Flap> flaps = [];
    public List<Head> heads = [];
    public List<Tail> tails = [];
    public float time;
    public bool isPassing;
    float catchUpProgress, speedFactor = 1;

    protected override void Create()
    {
        node.SetPositionAndRotation(startTransform.Position, startTransform.Rotation);
        flaps = [.. FindBones("Flap").Select(bone => new Flap { offset = SharedRandom.Value, bone = bone })];
        heads = [.. FindBones("Head").Select(bone => new Head { waitTimeout = ChooseWaitTime(), bone = bone })];
        glow.intensity = 0;
        shipModel.IsActive = false;
    }

    IEnumerable<Node> FindBones(string namePrefix) => armatureTransform.Children.Where(child => child.name.StartsWith(namePrefix));
    static float ChooseWaitTime() => 1 + 4 * SharedRandom.Value;

    public void StartPass()
    {
        shipModel.IsActive = true;
        isPassing = true;
        time = catchUpProgress = 0;
    }

    /// <summary>Speeds the ship up until it has covered this fraction of its path. Called by lines that describe the ship, for players who read fast.</summary>
    public void Reach(string progress) => catchUpProgress = Maths.ToFloat(progress);

    protected override void Update()
    {
        if (isPassing) UpdatePass();
        double currentTime = Clock.Time;
        foreach (var flap in flaps)
        {
            var (sin, cos) = MathF.SinCos(currentTime * flapSpeed + MathF.PI * flap.offset);
            flap.bone.LocalEuler = new Vector3(0.2f * flapAmplitude * sin, flapAmplitude * cos, 90);
        }
        foreach (var head in heads) UpdateHead(head);
        foreach (var tail in tails) tail.bone.LocalEuler = new Vector3(0, MaxTailAngle * MathF.Sin((currentTime + tail.timeOffset) * MathF.PI / 2), 0);
    }

    void UpdatePass()
    {
        speedFactor = Motion.MoveTowards(speedFactor, time < catchUpProgress ? CatchUpFactor : 1, CatchUpFactor * Clock.Delta);
        time = Motion.MoveTowards(time, 1, speedFactor * speed * Clock.Delta);
        glow.intensity = 0.5f - 0.5f * MathF.Cos(MathF.Tau * time);
        node.SetPositionAndRotation(Vector3.Lerp(startTransform.Position, endTransform.Position, time), Quaternion.Lerp(startTransform.Rotation, endTransform.Rotation, time));
        double currentTime = Clock.Time;
        wobbleTransform.LocalEuler = wobbleAmplitude * new Vector3(MathF.Sin(currentTime * wobbleSpeed.X), MathF.Cos(currentTime * wobbleSpeed.Y), MathF.Cos(currentTime * wobbleSpeed.Z));
    }

    static void UpdateHead(Head head)
    {
        head.waitTimeout = Motion.MoveTowards(head.waitTimeout, 0, Clock.Delta);
        if (head.waitTimeout == 0)
        {
            head.waitTimeout = ChooseWaitTime();
            head.angleTarget = MaxHeadAngle * (2 * SharedRandom.Value - 1);
        }
        head.angle = Maths.AccelerateTowards(head.angle, head.angleTarget, ref head.angleVelocity, HeadSpeed, HeadSpeed);
        head.bone.LocalEuler = new Vector3(0, 0, head.angle);
    }
}
