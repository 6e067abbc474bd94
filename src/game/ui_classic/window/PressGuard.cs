namespace Clv;

/// <summary>Nobody answers a question that he has not seen: what can be chosen has to stand for a moment first, with nothing pressed.</summary>
public class PressGuard
{
    /// <summary>In seconds: at a stretch, and in all. After that whoever goes on pressing means it.</summary>
    const float Moment = 0.4f, Enough = 1;

    /// <summary>With nothing pressed: since the last press, and in all.</summary>
    float calm, stood;

    static bool Pressed => (Pointer.touch ? Touches.touchCount > 0 : Cursor.pressed) || Gamepad.enabled && Gamepad.actions.Action.IsPressed;

    /// <summary>By now a press counts.</summary>
    public bool acceptsPresses => stood >= Enough || calm >= Moment;

    /// <summary>Told in every frame whether all of it stands.</summary>
    public void Update(bool stands)
    {
        bool pressed = Pressed;
        if (!stands) Reset();
        // A press that counts does so until it ends.
        else if (pressed && acceptsPresses) AcceptNow();
        else if (pressed) calm = 0;
        else (calm, stood) = (calm + Clock.RealDelta, stood + Clock.RealDelta);
    }

    public void Reset() => calm = stood = 0;
    /// <summary>Who has gone there by himself has looked.</summary>
    public void AcceptNow() => stood = Enough;
}
