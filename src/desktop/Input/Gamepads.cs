using System.Numerics;
using SDL;
using static SDL.SDL3;
using static SDL.SDL_GamepadButton;

namespace Engine.Desktop.Input;

/// <summary>Combines all connected gamepads into a single one, because systems may report the same device twice. Only the gamepad that was connected or used last rumbles.</summary>
sealed unsafe class Gamepads
{
    sealed class Pad(SDL_Gamepad* handle)
    {
        public readonly SDL_Gamepad* Handle = handle;
        public readonly string Name = SDL_GetGamepadName(handle) ?? "Gamepad";
        /// <summary>How far each button is pressed, 0 to 1.</summary>
        public readonly float[] ButtonValues = new float[Enum.GetValues<GamepadButton>().Length];
        public Vector2 LeftStick, RightStick;
        public float SentLowMotor, SentHighMotor;
        public double RumbleRenewalTime;
        public Colour SentLight = Colour.Clear;
    }

    /// <summary>Dead zone of the sticks, 0 to 1: at rest they are never quite still, and worn sticks do not return to the middle.</summary>
    const float DeadZone = 0.25f;
    /// <summary>Deflection from which a stick counts as fully pushed, because worn sticks do not reach their edge.</summary>
    const float FullDeflection = 0.92f;
    /// <summary>Value from which a trigger counts as pressed, and a stick as used.</summary>
    const float PressThreshold = 0.5f;
    /// <summary>Duration of each rumble request in seconds. It is renewed halfway.</summary>
    const float RumbleDuration = 1;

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
    Pad lastUsed;

    static GamepadState CombinedState => Devices.Gamepad ??= new GamepadState();

    public void Add(SDL_JoystickID id)
    {
        if (pads.ContainsKey(id)) return;
        var handle = SDL_OpenGamepad(id);
        if (handle == null) Log.Warning($"A gamepad cannot be used: {SDL_GetError()}");
        else SetLastUsed(pads[id] = new Pad(handle));
    }

    /// <summary>Releases all buttons that were only held on this gamepad. If it was <see cref="lastUsed"/>, another gamepad takes its place.</summary>
    public void Remove(SDL_JoystickID id)
    {
        if (!pads.Remove(id, out var removed)) return;
        SDL_CloseGamepad(removed.Handle);
        for (int i = 0; i < removed.ButtonValues.Length; i++)
            if (removed.ButtonValues[i] > 0) UpdateButton(i);
        UpdateSticks();
        if (pads.Count == 0) Devices.Gamepad = null;
        else if (lastUsed == removed) SetLastUsed(pads.Values.First());
    }

    void SetLastUsed(Pad pad)
    {
        lastUsed = pad;
        CombinedState.Name = pad.Name;
    }

    public void SetButton(SDL_JoystickID id, SDL_GamepadButton button, bool isHeld)
    {
        if (pads.TryGetValue(id, out var pad) && buttons.TryGetValue(button, out var gamepadButton)) SetButton(pad, gamepadButton, isHeld ? 1 : 0);
    }

    void SetButton(Pad pad, GamepadButton button, float value)
    {
        if (value > PressThreshold) SetLastUsed(pad);
        pad.ButtonValues[(int)button] = value;
        UpdateButton((int)button);
    }

    public void SetAxis(SDL_JoystickID id, SDL_GamepadAxis axis, short value)
    {
        if (!pads.TryGetValue(id, out var pad)) return;
        float position = Math.Clamp(value / 32767f, -1, 1);
        switch (axis)
        {
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX: pad.LeftStick.X = position; break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY: pad.LeftStick.Y = -position; break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX: pad.RightStick.X = position; break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY: pad.RightStick.Y = -position; break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER: SetButton(pad, GamepadButton.LeftTrigger, position); return;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER: SetButton(pad, GamepadButton.RightTrigger, position); return;
        }
        if (MathF.Abs(position) > PressThreshold) SetLastUsed(pad);
        UpdateSticks();
    }

    /// <summary>A button is held as long as it is held on any gamepad.</summary>
    void UpdateButton(int button)
    {
        float highestValue = 0;
        foreach (var pad in pads.Values) highestValue = MathF.Max(highestValue, pad.ButtonValues[button]);
        CombinedState.Buttons[button].Set(highestValue, highestValue > PressThreshold);
    }

    /// <summary>The stick that is pushed furthest counts, so that a gamepad at rest does not block another one.</summary>
    void UpdateSticks()
    {
        Vector2 left = default, right = default;
        foreach (var pad in pads.Values)
        {
            if (pad.LeftStick.LengthSquared() > left.LengthSquared()) left = pad.LeftStick;
            if (pad.RightStick.LengthSquared() > right.LengthSquared()) right = pad.RightStick;
        }
        CombinedState.LeftStick = ApplyDeadZone(left);
        CombinedState.RightStick = ApplyDeadZone(right);
    }

    /// <summary>Removes the dead zone from a stick's position. The result starts at 0 where the dead zone ends, so that it does not jump.</summary>
    static Vector2 ApplyDeadZone(Vector2 stick)
    {
        float length = stick.Length();
        return length <= DeadZone ? Vector2.Zero : stick / length * MathF.Min((length - DeadZone) / (FullDeflection - DeadZone), 1);
    }

    /// <summary>Sends the rumble and the light that the game has set to <see cref="lastUsed"/>, and switches them off on all others.</summary>
    public void ApplyOutput()
    {
        if (pads.Count == 0) return;
        // Stop the others first. A gamepad that was put down during a rumble must not go on, and it may be the same one, reported twice.
        foreach (var pad in pads.Values)
            if (pad != lastUsed) ApplyOutput(pad, 0, 0, Colour.Clear);
        ApplyOutput(lastUsed, Math.Clamp(CombinedState.LowMotor, 0, 1), Math.Clamp(CombinedState.HighMotor, 0, 1), CombinedState.Light);
    }

    static void ApplyOutput(Pad pad, float lowMotor, float highMotor, Colour light)
    {
        bool needsRenewal = lowMotor + highMotor > 0 && Clock.RealTime > pad.RumbleRenewalTime;
        if (lowMotor != pad.SentLowMotor || highMotor != pad.SentHighMotor || needsRenewal)
        {
            SDL_RumbleGamepad(pad.Handle, (ushort)(lowMotor * ushort.MaxValue), (ushort)(highMotor * ushort.MaxValue), (uint)(RumbleDuration * 1000));
            (pad.SentLowMotor, pad.SentHighMotor, pad.RumbleRenewalTime) = (lowMotor, highMotor, Clock.RealTime + RumbleDuration / 2);
        }
        if (light == pad.SentLight) return;
        pad.SentLight = light;
        SDL_SetGamepadLED(pad.Handle, ToByte(light.R), ToByte(light.G), ToByte(light.B));

        static byte ToByte(float fraction) => (byte)(Math.Clamp(fraction, 0, 1) * 255);
    }
}
