namespace Clv;

/// <summary>One joint of the mammoth. It jitters while it moves, and sometimes emits sparks.</summary>
public class TugboatMammothServo : VexelBehavior
{
    /// <summary>Minimum jitter that can cause a spark, and a factor on <see cref="sparkInterval"/>.</summary>
    const float MinSparkJitter = 0.45f, SparkIntervalScale = 0.25f;

    public float speed = 4, sparkInterval = 4;
    /// <summary>Largest jitter, in degrees.</summary>
    public Vector3 eulerAmplitude;
    /// <summary>Whether the joint also swings with the boat.</summary>
    public bool swing;
    public Vector3 swingScale = Vector3.One;
    public float swingPhase;

    public float amplitude = 1, time, profile;
    public float sparkTimeout;
    Noise1 noise;
    Vector3 lastRotation;
    List<TugboatSpark> sparks = [];

    protected override void Start()
    {
        noise = new Noise1(64);
        for (int i = 0; i < noise.size; i++) noise.samples[i] = SharedRandom.Value < 0.25f ? 1 : 0;
        sparks = [.. node.Children.Select(child => child.Get<TugboatSpark>()).Where(spark => spark.Exists())];
    }

    /// <summary>Adds jitter and swing to the pose. Call this method after the clips, which write the whole pose again in the next frame.</summary>
    public void ApplyJitterAndSwing()
    {
        if (Clock.Delta == 0 || noise == null) return;
        var poseAngles = node.LocalEuler;
        float movement = Math.Clamp(Vector3.Distance(poseAngles, lastRotation) / Clock.Delta, 0, 1);
        lastRotation = poseAngles;
        time = Math.Clamp(Maths.Fraction(time + Clock.Delta * speed * 0.5f), 0, 1);
        profile = Lerp.Linear(1, 0, time, 0.1f, 0.9f) * Lerp.Linear(0, 1, time, 0, 0.1f);
        sparkTimeout = Motion.MoveTowards(sparkTimeout, 0, Clock.Delta);
        float jitter = movement * noise.Cosine(Clock.Time * 0.02f) * profile * amplitude;
        if (sparks.Count > 0 && jitter > MinSparkJitter && sparkTimeout == 0)
        {
            sparkTimeout = sparkInterval * SparkIntervalScale;
            SharedRandom.Pick(sparks).Emit();
        }
        var angles = poseAngles + jitter * eulerAmplitude;
        if (swing)
        {
            var boat = TugboatMotion.main.GetRotationOffset(swingPhase);
            angles += new Vector3(0, boat.X * swingScale.X, boat.Z * swingScale.Z);
        }
        node.LocalEuler = angles;
    }
}
