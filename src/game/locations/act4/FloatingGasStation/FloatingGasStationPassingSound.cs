namespace Clv;

/// <summary>Heard while it goes past: loudest in the middle of its way, and from the side where it is.</summary>
public abstract class FloatingGasStationPassingSound : VexelBehavior
{
    /// <summary>Metres of river on which one hears it.</summary>
    protected const float Reach = 35;

    public float baseVolume = 0.2f;

    /// <summary>How loud something is at a share of its way.</summary>
    protected float VolumeAt(float way) => baseVolume * (0.5f - MathF.Abs(way - 0.5f)) * 2;

    /// <summary>From one ear to the other.</summary>
    protected static float PanAt(float way) => (2 * way - 1) * 0.8f + 0.1f;
}
