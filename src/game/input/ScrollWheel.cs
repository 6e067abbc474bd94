namespace Clv;

/// <summary>The mouse wheel. Continued turning in one direction scrolls faster.</summary>
public class ScrollWheel
{
    public float pulseCount;
    public float scrollDelta;
    public float lastScrollDirection = 1;

    /// <summary>A ring buffer of short time steps. True if the wheel has moved in that step.</summary>
    readonly bool[] pulseBuffer;
    readonly float timeStep, resetTimeWindow, resetPulseThreshold;
    bool pulsePending;
    int pulseBufferIndex;
    float timeElapsed, lastDelta;
    double lastPulseTime;

    public ScrollWheel(float pulseBufferWindow, int pulseBufferSize, float resetTimeWindow, float resetPulseThreshold)
    {
        pulseBuffer = new bool[pulseBufferSize];
        timeStep = pulseBufferWindow / pulseBufferSize;
        this.resetTimeWindow = resetTimeWindow;
        this.resetPulseThreshold = resetPulseThreshold;
    }

    public float Update()
    {
        float delta = GetScrollDelta();
        if (delta != 0)
        {
            bool isReversed = delta >= 0 != lastDelta >= 0;
            bool paused = Clock.RealTime - lastPulseTime >= resetTimeWindow && pulseCount <= resetPulseThreshold;
            if (isReversed || paused) Array.Clear(pulseBuffer);
            lastDelta = delta;
            lastPulseTime = Clock.RealTime;
            pulsePending = true;
        }
        timeElapsed += Clock.RealDelta;
        if (timeElapsed >= timeStep) AdvancePulseBuffer();
        return scrollDelta = delta * MathF.Max(pulseCount, 1);
    }

    void AdvancePulseBuffer()
    {
        pulseBuffer[pulseBufferIndex] = pulsePending;
        pulseBufferIndex = (pulseBufferIndex + 1) % pulseBuffer.Length;
        pulsePending = false;
        timeElapsed = 0;
        pulseCount = 0;
        foreach (bool pulse in pulseBuffer)
            if (pulse) pulseCount++;
    }

    /// <summary>Returns the movement of the wheel in this frame, rounded up to whole steps.</summary>
    public float GetScrollDelta()
    {
        float scroll = InputHelp.mouseScrollDelta.Y;
        if (scroll == 0) return 0;
        lastScrollDirection = MathF.Sign(scroll);
        return MathF.Ceiling(MathF.Abs(scroll)) * lastScrollDirection;
    }
}
