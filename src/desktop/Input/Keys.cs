/*
 * Maps SDL's scancodes to the engine's keys and finds the state of a key for a scancode. The
 * dictionary is filled in two steps when the class is first used: single keys by the initialiser,
 * then rows of consecutive keys by the static constructor. After that it is only read.
 */
using SDL;
using static SDL.SDL_Scancode;

namespace Engine.Desktop.Input;

/// <summary>Keys by their position on the keyboard, whatever its layout.</summary>
static class Keys
{
    /// <summary>
    /// Both zeros are listed singly because SDL places them after the 9, not before the 1.
    /// </summary>
    static readonly Dictionary<SDL_Scancode, Key> keys = new()
    {
        [SDL_SCANCODE_SPACE] = Key.Space, [SDL_SCANCODE_RETURN] = Key.Enter, [SDL_SCANCODE_ESCAPE] = Key.Escape,
        [SDL_SCANCODE_TAB] = Key.Tab, [SDL_SCANCODE_BACKSPACE] = Key.Backspace, [SDL_SCANCODE_DELETE] = Key.Delete,
        [SDL_SCANCODE_INSERT] = Key.Insert, [SDL_SCANCODE_HOME] = Key.Home, [SDL_SCANCODE_END] = Key.End,
        [SDL_SCANCODE_PAGEUP] = Key.PageUp, [SDL_SCANCODE_PAGEDOWN] = Key.PageDown,
        [SDL_SCANCODE_LEFT] = Key.Left, [SDL_SCANCODE_RIGHT] = Key.Right, [SDL_SCANCODE_UP] = Key.Up, [SDL_SCANCODE_DOWN] = Key.Down,
        [SDL_SCANCODE_LSHIFT] = Key.LeftShift, [SDL_SCANCODE_RSHIFT] = Key.RightShift,
        [SDL_SCANCODE_LCTRL] = Key.LeftControl, [SDL_SCANCODE_RCTRL] = Key.RightControl,
        [SDL_SCANCODE_LALT] = Key.LeftAlt, [SDL_SCANCODE_RALT] = Key.RightAlt,
        [SDL_SCANCODE_LGUI] = Key.LeftCommand, [SDL_SCANCODE_RGUI] = Key.RightCommand,
        [SDL_SCANCODE_MINUS] = Key.Minus, [SDL_SCANCODE_EQUALS] = Key.Equals,
        [SDL_SCANCODE_LEFTBRACKET] = Key.LeftBracket, [SDL_SCANCODE_RIGHTBRACKET] = Key.RightBracket,
        [SDL_SCANCODE_SEMICOLON] = Key.Semicolon, [SDL_SCANCODE_APOSTROPHE] = Key.Quote, [SDL_SCANCODE_GRAVE] = Key.Backquote,
        [SDL_SCANCODE_COMMA] = Key.Comma, [SDL_SCANCODE_PERIOD] = Key.Period, [SDL_SCANCODE_SLASH] = Key.Slash, [SDL_SCANCODE_BACKSLASH] = Key.Backslash,
        [SDL_SCANCODE_0] = Key.D0, [SDL_SCANCODE_KP_0] = Key.Pad0,
        [SDL_SCANCODE_KP_ENTER] = Key.PadEnter, [SDL_SCANCODE_KP_PLUS] = Key.PadPlus, [SDL_SCANCODE_KP_MINUS] = Key.PadMinus,
        [SDL_SCANCODE_KP_MULTIPLY] = Key.PadMultiply, [SDL_SCANCODE_KP_DIVIDE] = Key.PadDivide, [SDL_SCANCODE_KP_PERIOD] = Key.PadPeriod,
        [SDL_SCANCODE_CAPSLOCK] = Key.CapsLock, [SDL_SCANCODE_PRINTSCREEN] = Key.Print, [SDL_SCANCODE_PAUSE] = Key.Pause,
    };

    /// <summary>
    /// Runs after the initialiser of the dictionary, so the rows are added to the single keys.
    /// </summary>
    static Keys()
    {
        AddRow(SDL_SCANCODE_A, Key.A, 26);
        AddRow(SDL_SCANCODE_1, Key.D1, 9);
        AddRow(SDL_SCANCODE_KP_1, Key.Pad1, 9);
        AddRow(SDL_SCANCODE_F1, Key.F1, 12);
    }

    /// <summary>
    /// Needs both enums to number the row in the same order without gaps: F1 with a count of 12
    /// also maps F1 + 11 to F12. A changed order in Key would silently map wrong keys.
    /// </summary>
    static void AddRow(SDL_Scancode firstCode, Key firstKey, int count)
    {
        for (int i = 0; i < count; i++) keys[firstCode + i] = firstKey + i;
    }

    /// <summary>
    /// Returns null for a scancode without an entry, so callers must allow for that.
    /// </summary>
    public static ButtonState Find(SDL_Scancode code) => keys.TryGetValue(code, out var key) ? Devices.GetKey(key) : null;
}
