namespace Clv;

/// <summary>Blends two gaits on moving ground, to check that the feet do not slide.</summary>
public class DevedTestBlend : VexelBehavior
{
    const int Layer = 10;

    /// <summary>Moves backwards by one unit, again and again.</summary>
    public Node groundRef;
    public string gate1Name, gate2Name;
    public float gate1GroundSpeed = 1, gate2GroundSpeed = 1, groundSpeedMultiplier = 4;
    /// <summary>0 is the first gait, 1 the second.</summary>
    public float weight;
    float time;
    ClipState gate1, gate2;

    protected override void Create()
    {
        (gate1, gate2) = (myAnimation[gate1Name], myAnimation[gate2Name]);
        foreach (var gate in (ClipState[])[gate1, gate2]) (gate.Enabled, gate.Layer) = (true, Layer);
        myAnimation.SyncLayer(Layer);
    }

    protected override void Update()
    {
        float groundSpeed = groundSpeedMultiplier * 0.5f;
        time += groundSpeed * Clock.Delta;
        groundRef.LocalPosition = new Vector3(0, 0, -(time % 1));
        float clipSpeed = float.Lerp(gate1GroundSpeed, gate2GroundSpeed, weight);
        gate1.NormalizedSpeed = gate2.NormalizedSpeed = groundSpeed / clipSpeed;
        (gate1.Weight, gate2.Weight) = (1 - weight, weight);
        DebugUtils.Set("ground-speed", groundSpeed);
        DebugUtils.Set("weight", weight);
        DebugUtils.Set("anim-gnd-speed", clipSpeed);
        DebugUtils.Set("normalized-speed", groundSpeed / clipSpeed);
    }
}
