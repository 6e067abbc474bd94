namespace Clv;

/// <summary>A wait that any key, press or tap cuts short.</summary>
public class SkippablePause(float timeout = 0, bool pausable = true) : Wait
{
    float timeout = timeout;
    public bool wasSkipped;

    public override bool keepWaiting
    {
        get
        {
            UpdateProgress();
            return timeout > 0;
        }
    }

    public void UpdateProgress()
    {
        if (pausable && !GameStateManager.paused) timeout = TimeUtils.CountDown(timeout);
    }
}
