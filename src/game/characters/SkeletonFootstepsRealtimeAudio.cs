namespace Clv;

/// <summary>Varies the sound of a skeleton's footsteps.</summary>
public class SkeletonFootstepsRealtimeAudio : VexelBehavior
{
    /// <summary>Resonance range of the filter.</summary>
    static readonly Vector2 resonanceRange = new(1, 2.5f);
    /// <summary>Cutoff range of the filter, in Hz.</summary>
    static readonly Vector2 cutoffRange = new(1200, 3000);

    /// <summary>Change per second.</summary>
    public float resonanceSpeed = 0.75f, cutoffSpeed = 25;
    public LowPassFilter filter;

    protected override void Start()
    {
        filter = Get<LowPassFilter>();
        StartCoroutine(Sweep(resonanceRange, () => resonanceSpeed, value => filter.resonance = value));
        StartCoroutine(Sweep(cutoffRange, () => cutoffSpeed, value => filter.cutoff = value));
    }

    /// <summary>Moves a value continuously between both ends of a range.</summary>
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
