namespace Clv;

/// <summary>Adjusts the walk cycle to the distance covered, so that the standing foot does not slide, even if the character starts, stops or changes its speed.</summary>
sealed class StrideMatcher
{
    /// <summary>Phase difference between the feet, as a fraction of the cycle.</summary>
    const float HalfCycle = 0.5f;
    /// <summary>Phase at which the body passes over the right foot while the left one swings forward.</summary>
    const float PassingPhase = 0.267f;
    /// <summary>Number of cycles before the destination at which the stride begins to adapt to the remaining distance.</summary>
    const float FittingCycles = 2;
    /// <summary>Adjustment of the stride per second when the character starts or stops.</summary>
    const float StartStopRate = 5;
    /// <summary>Adjustment of the stride per second while the character walks.</summary>
    const float AdjustmentRate = 1;
    /// <summary>Shorter strides don't advance the walk cycle.</summary>
    const float MinStride = 0.02f;

    bool isStarting;

    /// <summary>Current length of the stride, from 0 to 1.</summary>
    public float Stride { get; private set; }

    /// <summary>Returns the phase at which the walk starts with the given foot.</summary>
    public static float GetStartPhase(bool startsWithLeft) => startsWithLeft ? PassingPhase : PassingPhase + HalfCycle;

    public void Start(float stride) => (Stride, isStarting) = (stride, true);
    public void Stop() => Stride = 0;

    /// <summary>Advances the stride, and returns the next phase of the cycle. <paramref name="travelledCycles"/> is the distance covered in this frame and <paramref name="remainingCycles"/> the remaining one, both in cycles. <paramref name="maxStride"/> is the longest stride at the current speed.</summary>
    public float GetNextPhase(float phase, float travelledCycles, float remainingCycles, float maxStride)
    {
        float nearestPassing = MathF.Round((phase - PassingPhase) / HalfCycle) * HalfCycle + PassingPhase;
        if (remainingCycles == 0)
        {
            // A character that stops between two steps brings its feet together.
            Stride = Motion.MoveTowards(Stride, 0, StartStopRate * Clock.Delta);
            return Motion.MoveTowards(phase, nearestPassing, Clock.Delta);
        }
        float phaseOffset = (phase - nearestPassing) * Stride + travelledCycles, targetStride = MathF.Min(GetFittingStride(remainingCycles, phase), maxStride);
        Stride = Motion.MoveTowards(Stride, targetStride, (isStarting ? StartStopRate : AdjustmentRate) * Clock.Delta);
        isStarting &= Stride < targetStride;
        return Stride > MinStride ? nearestPassing + Math.Clamp(phaseOffset / Stride, -HalfCycle, HalfCycle) : phase;
    }

    /// <summary>Returns the longest stride with which the path ends over one foot, so that the other one only has to be put down.</summary>
    static float GetFittingStride(float remainingCycles, float phase)
    {
        if (remainingCycles > FittingCycles) return 1;
        float cyclesToPassing = PassingPhase - phase % HalfCycle;
        while (cyclesToPassing < remainingCycles || cyclesToPassing <= 0) cyclesToPassing += HalfCycle;
        return remainingCycles / cyclesToPassing;
    }
}
