namespace Clv;

/// <summary>A tile or lamp of the ceiling. After its delay it rises along its parent's z axis, and sways in the air.</summary>
public class BarCeilingTile : VexelBehavior
{
    const float LiftHeight = 10;

    public float time, timeTarget, offset, speedFactor, noiseOffset;
    Noise1 noise;
    BarCeiling ceiling;

    protected override void Start()
    {
        ceiling = BarCeiling.main;
        ceiling.tiles.Add(this);
        offset = Vector3.Distance(node.Position, ceiling.origin.Position);
        speedFactor = SharedRandom.Range(ceiling.minSpeedFactor, ceiling.maxSpeedFactor);
        noise = new Noise1(32);
        noiseOffset = SharedRandom.Value;
    }

    /// <summary>In complete lifts. Grows with the distance from <see cref="BarCeiling.origin"/>, minus a random distance.</summary>
    float Delay => ceiling.offsetFactor * (offset - SharedRandom.Value * ceiling.randomOffsetFactor);

    public void Elevate() => (time, timeTarget) = (-0.1f - Delay, 1);
    public void Lower() => (time, timeTarget) = (1.9f - Delay, 0);

    protected override void Update()
    {
        if (time == timeTarget && time == 0 && node.LocalPosition.Z == 0) return;
        time = Motion.MoveTowards(time, timeTarget, Clock.Delta * ceiling.baseSpeed * speedFactor);
        if (!myRenderer.IsVisible && BarCameraRig.main.OrNull()?.pivotEnabled == true) return;
        float t = Math.Clamp(time, 0, 1), eased = Lerp.EaseOut(0, 1, t);
        node.LocalPosition = node.LocalPosition with { Z = (eased + (t - eased) * 0.2f) * LiftHeight };
        float swayAmount = Lerp.EaseInOut(0, 1, t, 0.015f, 0.1f);
        float pitch = swayAmount * noise.Cosine(0.02f * Clock.Time + noiseOffset) * -10;
        float spin = swayAmount * (2 * noise.Cosine(0.01f * Clock.Time + noiseOffset + 0.5f) - 1) * 20;
        node.LocalRotation = Rotations.FromEuler(pitch, 0, 0) * Rotations.FromEuler(0, 0, spin);
    }
}
