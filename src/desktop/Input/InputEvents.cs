/*
 * Read drains SDL's event queue once per frame and passes each event to Handle, which writes the
 * new state into the shared Devices. ApplyRequests goes the other way: it compares what the game
 * has asked for with the current state and calls SDL where they differ. SDL measures positions
 * from the top in window coordinates, while Devices measures pixels from the bottom, so positions
 * are flipped and scaled in both directions. A release in the same frame as its press stops the
 * reading, and the next Read begins with it.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;
using static SDL.SDL_EventType;

namespace Engine.Desktop.Input;

/// <summary>Translates the system's events of mouse, touch, pen, keyboard and gamepads for <see cref="Devices"/>.</summary>
sealed unsafe class InputEvents(Window window)
{
    readonly Gamepads gamepads = new();
    /// <summary>
    /// The mouse mode last requested from SDL. Handle reads it and ApplyRequests changes it.
    /// </summary>
    bool isMouseRelative;
    /// <summary>
    /// The release that ended the last Read. It has already left SDL's queue, so it would be lost
    /// if it were not kept here.
    /// </summary>
    SDL_Event? postponed;

    /// <summary>Handles the events since the last frame, up to a release that has to wait for the next one. Returns false if the player or the system has closed the game.</summary>
    public bool Read()
    {
        bool isOpen = true;
        SDL_Event e;
        // Handled without asking IsReleasedInSameFrame again, so a release waits for one call at
        // most.
        if (postponed is { } postponedEvent) Handle(postponedEvent);
        postponed = null;
        while (SDL_PollEvent(&e))
        {
            // Closing does not end the loop: the remaining events are still handled.
            if (e.Type is SDL_EVENT_QUIT or SDL_EVENT_WINDOW_CLOSE_REQUESTED) isOpen = false;
            if (IsReleasedInSameFrame(e))
            {
                // Later events stay in SDL's queue, so they are still handled after this release,
                // in their order.
                postponed = e;
                break;
            }
            Handle(e);
        }
        return isOpen;
    }

    /// <summary>Whether a mouse button, a key or the pen's tip is released in the frame in which it was pressed. The game then sees the release one frame later.</summary>
    static bool IsReleasedInSameFrame(in SDL_Event e) => e.Type switch
    {
        SDL_EVENT_MOUSE_BUTTON_UP => FindMouseButton(e.button.Button) is { WentDown: true },
        SDL_EVENT_KEY_UP => Keys.Find(e.key.scancode) is { WentDown: true },
        SDL_EVENT_PEN_UP => Devices.Pen.Tip.WentDown,
        _ => false,
    };

    void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EVENT_MOUSE_MOTION:
                // While the mouse is locked, only its movement counts and the position stays where
                // it was.
                if (!isMouseRelative) Devices.Mouse.Position = window.ToPixel(e.motion.x, e.motion.y);
                // Several motions can arrive in one frame, so they are added up. SDL's y grows
                // downwards, hence the minus.
                Devices.Mouse.Delta += new Vector2(e.motion.xrel, -e.motion.yrel) * window.PixelDensity;
                Devices.Mouse.IsOutside = false;
                break;
            case SDL_EVENT_WINDOW_MOUSE_LEAVE: Devices.Mouse.IsOutside = true; break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP: FindMouseButton(e.button.Button)?.Set(e.button.down); break;
            case SDL_EVENT_MOUSE_WHEEL:
                float sign = e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
                Devices.Mouse.Scroll += new Vector2(e.wheel.x, e.wheel.y) * sign;
                break;

            // Repeats of a held key are skipped, so they do not count as new presses. Repeated
            // characters still arrive as text input.
            case SDL_EVENT_KEY_DOWN when !e.key.repeat: Keys.Find(e.key.scancode)?.Set(true); break;
            case SDL_EVENT_TEXT_INPUT: Devices.TypedText += e.text.GetText(); break;
            case SDL_EVENT_KEY_UP: Keys.Find(e.key.scancode)?.Set(false); break;

            case SDL_EVENT_FINGER_DOWN: Devices.TouchDown((long)e.tfinger.fingerID, GetFingerPosition(e.tfinger)); break;
            case SDL_EVENT_FINGER_MOTION: Devices.TouchMove((long)e.tfinger.fingerID, GetFingerPosition(e.tfinger)); break;
            case SDL_EVENT_FINGER_UP: Devices.TouchUp((long)e.tfinger.fingerID); break;
            case SDL_EVENT_FINGER_CANCELED: Devices.TouchUp((long)e.tfinger.fingerID, true); break;

            case SDL_EVENT_PEN_PROXIMITY_IN: Devices.Pen.IsInRange = true; break;
            case SDL_EVENT_PEN_PROXIMITY_OUT: Devices.Pen.IsInRange = false; break;
            case SDL_EVENT_PEN_MOTION: MovePen(e.pmotion.x, e.pmotion.y); break;
            case SDL_EVENT_PEN_DOWN or SDL_EVENT_PEN_UP:
                // Moves first, so that the tip changes at the place of contact.
                MovePen(e.ptouch.x, e.ptouch.y);
                Devices.Pen.Tip.Set(e.ptouch.down);
                break;

            case SDL_EVENT_GAMEPAD_ADDED: gamepads.Add(e.gdevice.which); break;
            case SDL_EVENT_GAMEPAD_REMOVED: gamepads.Remove(e.gdevice.which); break;
            case SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EVENT_GAMEPAD_BUTTON_UP: gamepads.SetButton(e.gbutton.which, e.gbutton.Button, e.gbutton.down); break;
            case SDL_EVENT_GAMEPAD_AXIS_MOTION: gamepads.SetAxis(e.gaxis.which, e.gaxis.Axis, e.gaxis.value); break;

            case SDL_EVENT_WINDOW_FOCUS_GAINED: Devices.Display.IsFocused = true; break;
            case SDL_EVENT_WINDOW_FOCUS_LOST:
                Devices.Display.IsFocused = false;
                // The release of a held key or button may go to another window, so nothing is left
                // pressed here.
                Devices.ReleaseAll();
                break;
            case SDL_EVENT_WINDOW_DISPLAY_CHANGED or SDL_EVENT_DISPLAY_ADDED or SDL_EVENT_DISPLAY_REMOVED or SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED: window.UpdateDisplayInfo(); break;
        }
    }

    /// <summary>
    /// Returns null for other buttons, which callers then ignore.
    /// </summary>
    static ButtonState FindMouseButton(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_LEFT => Devices.Mouse.Left,
        SDLButton.SDL_BUTTON_MIDDLE => Devices.Mouse.Middle,
        SDLButton.SDL_BUTTON_RIGHT => Devices.Mouse.Right,
        _ => null,
    };

    /// <summary>
    /// SDL gives fingers as fractions from the top left. On a display of 1920 by 1080, (0.25, 0.25)
    /// becomes (480, 810).
    /// </summary>
    static Vector2 GetFingerPosition(in SDL_TouchFingerEvent finger) => new(finger.x * Devices.Display.Width, (1 - finger.y) * Devices.Display.Height);

    void MovePen(float x, float y)
    {
        var pixel = window.ToPixel(x, y);
        Devices.Pen.IsInRange = true;
        // Must come before the new position is stored, or the difference would be zero.
        Devices.Pen.Delta += pixel - Devices.Pen.Position;
        Devices.Pen.Position = pixel;
    }

    /// <summary>Applies what the game has requested: text input, cursor, and rumble and light of gamepads.</summary>
    public void ApplyRequests()
    {
        if (Devices.IsTextInputActive != SDL_TextInputActive(window.Handle))
        {
            if (Devices.IsTextInputActive) SDL_StartTextInput(window.Handle);
            else SDL_StopTextInput(window.Handle);
        }
        var cursor = Devices.Cursor;
        // The field is assigned within the call, so SDL is called only when the lock changes.
        if (cursor.Locked != isMouseRelative) SDL_SetWindowRelativeMouseMode(window.Handle, isMouseRelative = cursor.Locked);
        if (cursor.IsVisible != SDL_CursorVisible())
        {
            if (cursor.IsVisible) SDL_ShowCursor();
            else SDL_HideCursor();
        }
        // The reverse of reading a position: with a height of 1080 and a density of 2, (400, 300)
        // becomes (200, 390).
        if (cursor.Warp is { } position) SDL_WarpMouseInWindow(window.Handle, position.X / window.PixelDensity, (Devices.Display.Height - position.Y) / window.PixelDensity);
        // Cleared so that one request moves the cursor only once.
        cursor.Warp = null;
        gamepads.ApplyOutput();
    }
}
