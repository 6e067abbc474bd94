using System.Numerics;
using SDL;
using static SDL.SDL3;
using static SDL.SDL_GamepadButton;

namespace Engine.Desktop.Input;

/// <summary>Combines all connected gamepads into one, because systems may report the same one twice. Only the gamepad that was used last rumbles.</summary>
sealed unsafe class Gamepads
{
    sealed class Pad(SDL_Gamepad* handle)
    {
        public readonly SDL_Gamepad* handle = handle;
        public readonly string name = SDL_GetGamepadName(handle) ?? "Gamepad";
        /// <summary>How far each button is pressed, 0 to 1.</summary>
        public readonly float[] pressed = new float[Enum.GetValues<GamepadButton>().Length];
        public Vector2 left, right;
        public float sentLow, sentHigh;
        public double sentUntil;
        public Colour sentLight = Colour.Clear;
    }

    // Dead zone of the sticks, 0 to 1: at rest they are never quite still, and worn ones do not return to the middle.
    const float Slack = 0.25f;
    // A stick counts as fully pushed from here on, because worn ones do not reach their edge.
    const float Full = 0.92f;
    const float Pressed = 0.5f;
    const float RumbleSeconds = 1;

    static readonly Dictionary<SDL_GamepadButton, GamepadButton> buttons = new()
    {
        [SDL_GAMEPAD_BUTTON_SOUTH] = GamepadButton.South, [SDL_GAMEPAD_BUTTON_EAST] = GamepadButton.East,
        [SDL_GAMEPAD_BUTTON_WEST] = GamepadButton.West, [SDL_GAMEPAD_BUTTON_NORTH] = GamepadButton.North,
        [SDL_GAMEPAD_BUTTON_START] = GamepadButton.Start, [SDL_GAMEPAD_BUTTON_BACK] = GamepadButton.Select,
        [SDL_GAMEPAD_BUTTON_LEFT_SHOULDER] = GamepadButton.LeftShoulder, [SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER] = GamepadButton.RightShoulder,
        [SDL_GAMEPAD_BUTTON_LEFT_STICK] = GamepadButton.LeftStick, [SDL_GAMEPAD_BUTTON_RIGHT_STICK] = GamepadButton.RightStick,
        [SDL_GAMEPAD_BUTTON_DPAD_UP] = GamepadButton.Up, [SDL_GAMEPAD_BUTTON_DPAD_DOWN] = GamepadButton.Down,
        [SDL_GAMEPAD_BUTTON_DPAD_LEFT] = GamepadButton.Left, [SDL_GAMEPAD_BUTTON_DPAD_RIGHT] = GamepadButton.Right,
    };

    readonly Dictionary<SDL_JoystickID, Pad> pads = [];
    Pad touchedLast;

    static GamepadState All => Devices.Gamepad ??= new GamepadState();

    public void Add(SDL_JoystickID id)
    {
        if (pads.ContainsKey(id)) return;
        var handle = SDL_OpenGamepad(id);
        if (handle == null) Log.Warning($"A gamepad cannot be used: {SDL_GetError()}");
        else Touch(pads[id] = new Pad(handle));
    }

    /// <summary>Releases all buttons that were only held on this gamepad. If it was the one used last, another one takes its place.</summary>
    public void Remove(SDL_JoystickID id)
    {
        if (!pads.Remove(id, out var gone)) return;
        SDL_CloseGamepad(gone.handle);
        for (int i = 0; i < gone.pressed.Length; i++)
            if (gone.pressed[i] > 0) TellButton(i);
        TellSticks();
        if (pads.Count == 0) Devices.Gamepad = null;
        else if (touchedLast == gone) Touch(pads.Values.First());
    }

    void Touch(Pad pad)
    {
        touchedLast = pad;
        All.name = pad.name;
    }

    public void Press(SDL_JoystickID id, SDL_GamepadButton button, bool held)
    {
        if (pads.TryGetValue(id, out var pad) && buttons.TryGetValue(button, out var known)) Press(pad, known, held ? 1 : 0);
    }

    void Press(Pad pad, GamepadButton button, float way)
    {
        if (way > Pressed) Touch(pad);
        pad.pressed[(int)button] = way;
        TellButton((int)button);
    }

    public void Move(SDL_JoystickID id, SDL_GamepadAxis axis, short value)
    {
        if (!pads.TryGetValue(id, out var pad)) return;
        float way = Math.Clamp(value / 32767f, -1, 1);
        switch (axis)
        {
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX: pad.left.X = way; break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY: pad.left.Y = -way; break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX: pad.right.X = way; break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY: pad.right.Y = -way; break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER: Press(pad, GamepadButton.LeftTrigger, way); return;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER: Press(pad, GamepadButton.RightTrigger, way); return;
        }
        if (MathF.Abs(way) > Pressed) Touch(pad);
        TellSticks();
    }

    /// <summary>A button is held as long as it is held on any gamepad.</summary>
    void TellButton(int button)
    {
        float most = 0;
        foreach (var pad in pads.Values) most = MathF.Max(most, pad.pressed[button]);
        All.buttons[button].Set(most, most > Pressed);
    }

    /// <summary>The stick that is pushed furthest counts, so that a gamepad at rest does not block another one.</summary>
    void TellSticks()
    {
        Vector2 left = default, right = default;
        foreach (var pad in pads.Values)
        {
            if (pad.left.LengthSquared() > left.LengthSquared()) left = pad.left;
            if (pad.right.LengthSquared() > right.LengthSquared()) right = pad.right;
        }
        All.leftStick = WithoutSlack(left);
        All.rightStick = WithoutSlack(right);
    }

    /// <summary>Starts at 0 where the dead zone ends, so that the value does not jump.</summary>
    static Vector2 WithoutSlack(Vector2 stick)
    {
        float length = stick.Length();
        return length <= Slack ? Vector2.Zero : stick / length * MathF.Min((length - Slack) / (Full - Slack), 1);
    }

    /// <summary>Sends the rumble and the light that the game has set to the gamepads.</summary>
    public void Answer()
    {
        if (pads.Count == 0) return;
        // Stop the others first. A gamepad that was put down during a rumble must not go on, and it may be the same one, reported twice.
        foreach (var pad in pads.Values)
            if (pad != touchedLast) Answer(pad, 0, 0, Colour.Clear);
        Answer(touchedLast, Math.Clamp(All.lowMotor, 0, 1), Math.Clamp(All.highMotor, 0, 1), All.light);
    }

    static void Answer(Pad pad, float low, float high, Colour light)
    {
        bool runsOut = low + high > 0 && Clock.RealTime > pad.sentUntil;
        if (low != pad.sentLow || high != pad.sentHigh || runsOut)
        {
            SDL_RumbleGamepad(pad.handle, (ushort)(low * ushort.MaxValue), (ushort)(high * ushort.MaxValue), (uint)(RumbleSeconds * 1000));
            (pad.sentLow, pad.sentHigh, pad.sentUntil) = (low, high, Clock.RealTime + RumbleSeconds / 2);
        }
        if (light == pad.sentLight) return;
        pad.sentLight = light;
        SDL_SetGamepadLED(pad.handle, Byte(light.R), Byte(light.G), Byte(light.B));

        static byte Byte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255);
    }
}
