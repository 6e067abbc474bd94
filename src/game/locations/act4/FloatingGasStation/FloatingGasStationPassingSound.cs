namespace Clv;

/// <summary>Sound of a passing object: loudest in the middle of its path, and panned by its position.</summary>
public abstract class FloatingGasStationPassingSound : VexelBehavior
{
    /// <summary>Length of the audible path, in metres.</summary>
    protected const float AudibleLength = 35;

    public float baseVolume = 0.2f;

    /// <summary>Returns the volume at a fraction of the path.</summary>
    protected float GetVolume(float progress) => baseVolume * (0.5f - MathF.Abs(progress - 0.5f)) * 2;

    /// <summary>Returns the pan at a fraction of the path, from one side to the other.</summary>
    protected static float GetPan(float progress) => (2 * progress - 1) * 0.8f + 0.1f;
}
