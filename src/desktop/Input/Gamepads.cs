using System.Numerics;
using SDL;
using static SDL.SDL3;
using static SDL.SDL_GamepadButton;

namespace Engine.Desktop.Input;

/// <summary>All gamepads that are plugged in. The game sees the one that was touched last.</summary>
sealed unsafe class Gamepads
{
    sealed class Pad(SDL_Gamepad* handle)
    {
        public readonly SDL_Gamepad* handle = handle;
        public readonly GamepadState state = new() { name = SDL_GetGamepadName(handle) ?? "Gamepad" };
        public Vector2 left, right;
        public float sentLow, sentHigh;
        public double sentUntil;
        public Colour sentLight = Colour.Clear;
    }

    // Sticks at rest are never quite still.
    const float Slack = 0.15f;
    const float TriggerPressed = 0.5f;
    const float RumbleSeconds = 1;

    static readonly Dictionary<SDL_GamepadButton, PadButton> buttons = new()
    {
        [SDL_GAMEPAD_BUTTON_SOUTH] = PadButton.South, [SDL_GAMEPAD_BUTTON_EAST] = PadButton.East,
        [SDL_GAMEPAD_BUTTON_WEST] = PadButton.West, [SDL_GAMEPAD_BUTTON_NORTH] = PadButton.North,
        [SDL_GAMEPAD_BUTTON_START] = PadButton.Start, [SDL_GAMEPAD_BUTTON_BACK] = PadButton.Select,
        [SDL_GAMEPAD_BUTTON_LEFT_SHOULDER] = PadButton.LeftShoulder, [SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER] = PadButton.RightShoulder,
        [SDL_GAMEPAD_BUTTON_LEFT_STICK] = PadButton.LeftStick, [SDL_GAMEPAD_BUTTON_RIGHT_STICK] = PadButton.RightStick,
        [SDL_GAMEPAD_BUTTON_DPAD_UP] = PadButton.Up, [SDL_GAMEPAD_BUTTON_DPAD_DOWN] = PadButton.Down,
        [SDL_GAMEPAD_BUTTON_DPAD_LEFT] = PadButton.Left, [SDL_GAMEPAD_BUTTON_DPAD_RIGHT] = PadButton.Right,
    };

    readonly Dictionary<SDL_JoystickID, Pad> pads = [];

    public void Add(SDL_JoystickID id)
    {
        if (pads.ContainsKey(id)) return;
        var handle = SDL_OpenGamepad(id);
        if (handle == null) Log.Warning($"A gamepad cannot be used: {SDL_GetError()}");
        else Devices.Gamepad = (pads[id] = new Pad(handle)).state;
    }

    /// <summary>Whatever was held on it is let go; another one takes over if there is one.</summary>
    public void Remove(SDL_JoystickID id)
    {
        if (!pads.Remove(id, out var gone)) return;
        SDL_CloseGamepad(gone.handle);
        if (Devices.Gamepad != gone.state) return;
        Devices.Gamepad = pads.Values.FirstOrDefault()?.state;
    }

    public void Press(SDL_JoystickID id, SDL_GamepadButton button, bool held)
    {
        if (!pads.TryGetValue(id, out var pad) || !buttons.TryGetValue(button, out var known)) return;
        Devices.Gamepad = pad.state;
        pad.state[known].Set(held);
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
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER: pad.state[PadButton.LeftTrigger].Set(way, way > TriggerPressed); break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER: pad.state[PadButton.RightTrigger].Set(way, way > TriggerPressed); break;
        }
        pad.state.leftStick = WithoutSlack(pad.left);
        pad.state.rightStick = WithoutSlack(pad.right);
        if (MathF.Abs(way) > TriggerPressed) Devices.Gamepad = pad.state;
    }

    /// <summary>Begins at 0 where the slack ends, so that nothing jumps.</summary>
    static Vector2 WithoutSlack(Vector2 stick)
    {
        float length = stick.Length();
        return length <= Slack ? Vector2.Zero : stick / length * MathF.Min((length - Slack) / (1 - Slack), 1);
    }

    /// <summary>Passes on what the game wants to be felt and seen.</summary>
    public void Answer()
    {
        foreach (var pad in pads.Values)
        {
            // One that was put down in the middle of a rumble must not buzz on.
            if (pad.state != Devices.Gamepad) pad.state.lowMotor = pad.state.highMotor = 0;
            var (low, high) = (Math.Clamp(pad.state.lowMotor, 0, 1), Math.Clamp(pad.state.highMotor, 0, 1));
            bool runsOut = low + high > 0 && Clock.RealTime > pad.sentUntil;
            if (low != pad.sentLow || high != pad.sentHigh || runsOut)
            {
                SDL_RumbleGamepad(pad.handle, (ushort)(low * ushort.MaxValue), (ushort)(high * ushort.MaxValue), (uint)(RumbleSeconds * 1000));
                (pad.sentLow, pad.sentHigh, pad.sentUntil) = (low, high, Clock.RealTime + RumbleSeconds / 2);
            }
            var light = pad.state.light;
            if (light == pad.sentLight) continue;
            pad.sentLight = light;
            SDL_SetGamepadLED(pad.handle, Byte(light.R), Byte(light.G), Byte(light.B));
        }

        static byte Byte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255);
    }
}
