namespace Clv;

/// <summary>Nobody answers what he has not seen: what can be chosen has to stand for a moment first, with nothing pressed. Where one has just pressed to go on, it may take longer.</summary>
public class Glance(float longer = Glance.moment, float enough = Glance.anyway)
{
    /// <summary>In seconds. After the last of them whoever goes on pressing means it.</summary>
    public const float moment = 0.4f, again = 0.6f, anyway = 1;
    /// <summary>A share of the picture: a hand that presses in haste does not stay quite still.</summary>
    const float still = 0.03f;

    /// <summary>With nothing pressed: since the last press, and in all.</summary>
    float calm, stood;
    Vector2 pressedAt = new(-1);

    static bool Pressed => Pointer.touch ? Touches.touchCount > 0 : Cursor.pressed;
    static Vector2 Place => Pointer.touch ? Touches.positionPrimary : Cursor.position;
    static bool PadPressed => Gamepad.enabled && Gamepad.actions.Action.IsPressed;

    /// <summary>By now a press counts.</summary>
    public bool taken => stood >= enough || calm >= (Vector2.Distance(Place, pressedAt) < still ? longer : moment);

    /// <summary>Told in every frame whether all of it stands.</summary>
    public void Look(bool stands)
    {
        bool pressed = Pressed || PadPressed;
        if (!stands) Begin();
        // A press that counts does so until it ends.
        else if (pressed && taken) Finish();
        else if (pressed) calm = 0;
        else (calm, stood) = (calm + Clock.RealDelta, stood + Clock.RealDelta);
        if (pressed) pressedAt = Place;
    }

    public void Begin() => calm = stood = 0;
    /// <summary>Who has gone there by himself, or only wants to go on, has looked.</summary>
    public void Finish() => stood = enough;
}
