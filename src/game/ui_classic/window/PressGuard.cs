namespace Clv;

/// <summary>Protects questions from accidental answers: a press only counts after the question has been visible for a moment without a press.</summary>
public class PressGuard
{
    /// <summary>Seconds without a press after which the next press counts.</summary>
    const float UnpressedTimeNeeded = 0.4f;
    /// <summary>Total seconds without a press after which any press counts: a player who keeps pressing means it.</summary>
    const float TotalTimeNeeded = 1;

    /// <summary>Seconds without a press: since the last press, and in total.</summary>
    float unpressedDuration, totalUnpressedDuration;

    static bool IsAnythingPressed => (Pointer.touch ? Touches.touchCount > 0 : Cursor.pressed) || Gamepad.enabled && Gamepad.actions.Action.IsPressed;

    /// <summary>Whether a press counts.</summary>
    public bool AcceptsPresses => totalUnpressedDuration >= TotalTimeNeeded || unpressedDuration >= UnpressedTimeNeeded;

    /// <summary>To be called in every frame until presses count. <paramref name="isShown"/> is whether the question is open and not about to change.</summary>
    public void Update(bool isShown)
    {
        bool pressed = IsAnythingPressed;
        if (!isShown) Reset();
        // After a press that counts, all further ones do.
        else if (pressed && AcceptsPresses) AcceptNow();
        else if (pressed) unpressedDuration = 0;
        else (unpressedDuration, totalUnpressedDuration) = (unpressedDuration + Clock.RealDelta, totalUnpressedDuration + Clock.RealDelta);
    }

    public void Reset() => unpressedDuration = totalUnpressedDuration = 0;
    /// <summary>Accepts presses from now on, for example because the player has moved the selection and therefore looked at it.</summary>
    public void AcceptNow() => totalUnpressedDuration = TotalTimeNeeded;
}
