namespace Clv;

/// <summary>A wait that any key, press or tap cuts short.</summary>
public class SkippablePause(float timeout = 0, bool pausable = true) : Wait
{
    float timeout = timeout;
    /// <summary>The player did not want to wait.</summary>
    public bool wasSkipped;
    /// <summary>Somebody was in haste, and may still be when the next scene begins.</summary>
    public static bool wasAnySkipped;

    public override bool keepWaiting
    {
        get
        {
            UpdateProgress();
            return timeout > 0;
        }
    }

    /// <summary>One that is not pausable does not run down: only the player ends it.</summary>
    public void UpdateProgress()
    {
        if (pausable && !GameStateManager.paused) timeout = TimeUtils.CountDown(timeout);
        if (Layer.IsPresent(Layer.SystemUI) || !AnythingPressed) return;
        timeout = 0;
        wasSkipped = wasAnySkipped = true;
    }

    // Cards take the input away: the pointer itself says nothing then.
    static bool AnythingPressed => InputHelp.anyKeyDown || Pointer.released || InputHelp.GetMouseButtonUp(0) || Touches.tapped
        || Gamepad.enabled && (Gamepad.actions.Cancel.WasPressed || Gamepad.actions.Action.WasPressed);
}
