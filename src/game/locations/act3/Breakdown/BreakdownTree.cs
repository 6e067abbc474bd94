namespace Clv;

/// <summary>A part of the tree that sways independently.</summary>
public class BreakdownTreeBranch
{
    public Node transform;
    /// <summary>Offset of its sway in turns, from 0 to 1.</summary>
    public float phase;
    /// <summary>In degrees, if the wind and the amplitude of the tree are 1.</summary>
    public float amplitude;
    public Quaternion initialRotation;
}

/// <summary>Sways in the wind, and bends when the motorcycle passes.</summary>
public class BreakdownTree : VexelBehavior
{
    public List<BreakdownTreeBranch> branches = [];
    public float amplitude;
    /// <summary>Centre and radius of the gust, in metres.</summary>
    public Node shiftOrigin;
    public float shiftRadius;
    public float time;
    readonly Noise1 windNoise = new(64);

    protected override void Start()
    {
        Material.Global.Set("_BreakdownTreeAmplitude", 1);
        foreach (var branch in branches) branch.initialRotation = branch.transform.LocalRotation;
    }

    protected override void Update()
    {
        float wind = windNoise.Cubic(Clock.Time * 0.01f);
        time += Clock.Delta * Lerp.Linear(5, 1, wind, 0.2f, 0.8f);
        Material.Global.Set("_BreakdownTreeTime", MathF.Min(time - MathF.Floor(time / MathF.Tau) * MathF.Tau, MathF.Tau));
        Material.Global.Set("_BreakdownTreeOrigin", new Vector4(shiftOrigin.Position, 0));
        Material.Global.Set("_BreakdownTreeRadius", shiftRadius);
        foreach (var branch in branches)
        {
            float sway = wind * branch.amplitude * amplitude, angle = time + branch.phase * MathF.Tau;
            branch.transform.LocalRotation = branch.initialRotation * Rotations.FromEuler(0, sway * MathF.Sin(angle), sway * MathF.Cos(angle));
        }
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.name == "Motorcycle") StartCoroutine(BlowGust());
    }

    IEnumerator<Wait> BlowGust()
    {
        float initialAmplitude = amplitude;
        for (float g = 0; g < 1;)
        {
            g = Motion.MoveTowards(g, 1, 2 * Clock.Delta);
            amplitude = initialAmplitude + (1 - initialAmplitude) * g;
            Material.Global.Set("_BreakdownTreeAmplitude", 1 + 2 * g);
            yield return null;
        }
        for (float g = 0; g < 1;)
        {
            g = Motion.MoveTowards(g, 1, 0.25f * Clock.Delta);
            amplitude = 1 + g * (initialAmplitude - 1);
            Material.Global.Set("_BreakdownTreeAmplitude", 3 - 2 * g);
            yield return null;
        }
    }
}
