namespace Clv;

/// <summary>Steps of bones: what is heard of them wanders up and down.</summary>
public class SkeletonFootstepsRealtimeAudio : VexelBehavior
{
    static readonly Vector2 resonance = new(1, 2.5f), cutoff = new(1200, 3000);

    /// <summary>A second.</summary>
    public float resonanceSpeed = 0.75f, cutoffSpeed = 25;
    public LowPassFilter filter;

    protected override void Start()
    {
        filter = Get<LowPassFilter>();
        StartCoroutine(Sweep(resonance, () => resonanceSpeed, value => filter.resonance = value));
        StartCoroutine(Sweep(cutoff, () => cutoffSpeed, value => filter.cutoff = value));
    }

    /// <summary>From the lower end to the upper, and back, for ever.</summary>
    static IEnumerator<Wait> Sweep(Vector2 range, Func<float> speed, Action<float> set)
    {
        float value = range.X, target = range.Y;
        while (true)
        {
            set(value);
            yield return null;
            value = Motion.MoveTowards(value, target, Clock.Delta * speed());
            if (value == target) target = target == range.X ? range.Y : range.X;
        }
    }
}
