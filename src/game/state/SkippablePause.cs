namespace Clv;

/// <summary>A pause that the player can skip with any key, click or tap.</summary>
public class SkippablePause(float timeout = 0, bool pausable = true) : Wait
{
    float timeout = timeout;
    /// <summary>Whether the player has skipped this pause.</summary>
    public bool wasSkipped;
    /// <summary>Whether any pause was skipped since the scene began. A hasty player may still be pressing buttons when the next scene begins.</summary>
    public static bool WasAnySkipped;

    public override bool KeepWaiting
    {
        get
        {
            UpdateProgress();
            return timeout > 0;
        }
    }

    /// <summary>Without <c>pausable</c>, the time does not pass: only the player ends the pause.</summary>
    public void UpdateProgress()
    {
        if (pausable && !GameStateManager.paused) timeout = TimeUtils.CountDown(timeout);
        if (Layer.IsPresent(Layer.SystemUI) || !IsAnythingPressed) return;
        timeout = 0;
        wasSkipped = WasAnySkipped = true;
    }

    // Title cards lock the pointer, so it is not enough to check the pointer alone.
    static bool IsAnythingPressed => InputHelp.anyKeyDown || Pointer.released || InputHelp.GetMouseButtonUp(0) || Touches.tapped
        || Gamepad.enabled && (Gamepad.actions.Cancel.WasPressed || Gamepad.actions.Action.WasPressed);
}
