/*
 * Checks how events from SDL become the input that the game reads from Devices. The tests push
 * events into SDL's own queue or move virtual gamepads, let InputEvents read them, and compare the
 * result. Where a test spans several frames, RunFrame steps the game and then reads again. Devices
 * is static and outlives a test, so tests undo what they leave there, such as a touch or the lost
 * focus.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Desktop;
using Engine.Desktop.Input;
using SDL;
using static SDL.SDL3;

namespace Tests;

/// <summary>Sends events of the system, and checks what the game sees in each frame.</summary>
public sealed unsafe class InputEventsTests : IDisposable
{
    readonly Window window = new("", (200, 100), true);
    readonly InputEvents input;

    public InputEventsTests()
    {
        input = new InputEvents(window);
        // Takes the events that opening the window has put into the queue, so that a test starts
        // with its own.
        input.Read();
        Stage.Reset();
        Stage.RenderBackend = null;
    }

    public void Dispose() => window.Dispose();

    /// <summary>
    /// SDL copies the event into its queue, so the pointer to the parameter need not stay valid
    /// after the call.
    /// </summary>
    static void Push(SDL_Event e) => SDL_PushEvent(&e);
    static SDL_MouseButtonEvent CreateLeftButtonEvent(bool isDown) => new()
    {
        type = isDown ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP,
        button = (byte)SDLButton.SDL_BUTTON_LEFT,
        down = isDown,
    };
    static SDL_KeyboardEvent CreateSpaceKeyEvent(bool isDown) => new()
    {
        type = isDown ? SDL_EventType.SDL_EVENT_KEY_DOWN : SDL_EventType.SDL_EVENT_KEY_UP,
        scancode = SDL_Scancode.SDL_SCANCODE_SPACE,
        down = isDown,
    };

    /// <summary>
    /// The step uses up the input read before, and the read then prepares the next frame. Checks
    /// after this call see what the next step would see.
    /// </summary>
    void RunFrame()
    {
        Stage.Step();
        input.Read();
    }

    [Fact]
    public void PositionsAreMeasuredFromLowerLeft()
    {
        // SDL counts y downwards from the top, the game upwards. In a window 100 high, y = 10
        // becomes 90, and a movement of 2 down becomes -2.
        Push(new SDL_Event { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 30, y = 10, xrel = 5, yrel = 2 } });
        // Fingers come as fractions of the window: 0.5 of 200 gives 100, and 0.25 from the top of
        // 100 gives 75.
        Push(new SDL_Event { tfinger = new() { type = SDL_EventType.SDL_EVENT_FINGER_DOWN, fingerID = (SDL_FingerID)7, x = 0.5f, y = 0.25f } });
        input.Read();
        Assert.Equal(new Vector2(30, 90), Devices.Mouse.Position);
        Assert.Equal(new Vector2(5, -2), Devices.Mouse.Delta);
        Assert.Equal(new Vector2(100, 75), Assert.Single(Devices.Touches).Position);
        // No event lifts this finger, so it would still be there in the next test.
        Devices.Touches.Clear();
    }

    [Fact]
    public void FlippedWheelScrollsInUsualDirection()
    {
        // A flipped event has its sign reversed, so its -2 counts as 2. Both events of the frame
        // are added: 1 + 2 = 3.
        Push(new SDL_Event { wheel = new() { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, y = 1 } });
        Push(new SDL_Event { wheel = new() { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, y = -2, direction = SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED } });
        input.Read();
        Assert.Equal(new Vector2(0, 3), Devices.Mouse.Scroll);
    }

    [Fact]
    public void PressAndReleaseInOneFrameAreReportedInTwoFrames()
    {
        var space = Devices.GetKey(Key.Space);
        foreach (bool isDown in (bool[])[true, false])
        {
            Push(new SDL_Event { button = CreateLeftButtonEvent(isDown) });
            Push(new SDL_Event { key = CreateSpaceKeyEvent(isDown) });
        }
        // Press and release are both waiting when this reads. The release has to be held back for
        // a frame, or the game would miss a short tap.
        input.Read();
        Assert.True(Devices.Mouse.Left is { WentDown: true, IsHeld: true } && space is { WentDown: true, IsHeld: true });
        RunFrame();
        Assert.True(Devices.Mouse.Left is { WentUp: true, IsHeld: false, WentDown: false } && space is { WentUp: true, IsHeld: false, WentDown: false });
    }

    [Fact]
    public void LosingFocusReleasesKeys()
    {
        Push(new SDL_Event { key = CreateSpaceKeyEvent(true) });
        input.Read();
        // The release of the space key is never sent, as happens when a player switches to another
        // window. The loss of focus has to do it instead.
        Push(new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } });
        RunFrame();
        Assert.False(Devices.GetKey(Key.Space).IsHeld);
        Assert.False(Devices.Display.IsFocused);
        Devices.Display.IsFocused = true;
    }

    /// <summary>
    /// Static because the callback from SDL has no test object to write to.
    /// </summary>
    static (ushort low, ushort high) rumble;

    /// <summary>
    /// Makes the method callable from native code through the pointer taken in ConnectGamepad. C#
    /// code cannot call it directly.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool RecordRumble(nint _, ushort low, ushort high)
    {
        rumble = (low, high);
        return true;
    }

    static SDL_JoystickID ConnectGamepad()
    {
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
        var gamepadDescription = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            naxes = 6,
            nbuttons = 15,
            Rumble = &RecordRumble,
        };
        return SDL_AttachVirtualJoystick(&gamepadDescription);
    }

    /// <summary>
    /// Takes values from -1 to 1 and scales them to SDL's 16 bits, so 0.24 becomes 7864. The number
    /// of the gamepad's axis serves as the joystick's axis too.
    /// </summary>
    static void MoveStick(SDL_JoystickID pad, SDL_GamepadAxis axis, float value) =>
        SDL_SetJoystickVirtualAxis(SDL_GetJoystickFromID(pad), (int)axis, (short)(value * short.MaxValue));

    static void PressSouth(SDL_JoystickID pad, bool isDown) =>
        SDL_SetJoystickVirtualButton(SDL_GetJoystickFromID(pad), (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, isDown);

    [Fact]
    public void GamepadIsAvailableWhileConnected()
    {
        var id = ConnectGamepad();
        // The new gamepad is not in Devices until its connection has been read.
        input.Read();
        var pad = Devices.Gamepad;
        // A worn gamepad: the left stick does not return to the middle, and the right one does not reach its edge.
        MoveStick(id, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, 0.24f);
        MoveStick(id, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY, -0.93f);
        PressSouth(id, true);
        RunFrame();
        // 0.24 counts as rest and 0.93 as fully pushed. SDL's negative y points up, so the right
        // stick reads as +1.
        Assert.Equal((Vector2.Zero, Vector2.UnitY), (pad.LeftStick, pad.RightStick));
        Assert.True(pad[GamepadButton.South].WentDown);

        pad.LowMotor = 1;
        // Setting the motor does not reach the gamepad until this call, which scales 1 to 65535.
        input.ApplyRequests();
        Assert.Equal((ushort.MaxValue, (ushort)0), rumble);

        SDL_DetachVirtualJoystick(id);
        RunFrame();
        Assert.Null(Devices.Gamepad);
        // Has to work without a gamepad as well.
        input.ApplyRequests();
    }

    [Fact]
    public void GamepadReportedTwicePressesButtonOnce()
    {
        // Two virtual gamepads stand for one that the system lists twice.
        SDL_JoystickID one = ConnectGamepad(), other = ConnectGamepad();
        input.Read();
        int presses = 0;
        // Even rounds press and odd ones release, which makes three presses. Each arrives through
        // both gamepads, one frame apart, so counting both would give 6.
        for (int i = 0; i < 6; i++)
        {
            // The second report may come a frame later.
            PressSouth(one, i % 2 == 0);
            RunFrame();
            if (Devices.Gamepad[GamepadButton.South].WentDown) presses++;
            PressSouth(other, i % 2 == 0);
            RunFrame();
            if (Devices.Gamepad[GamepadButton.South].WentDown) presses++;
        }
        Assert.Equal(3, presses);

        // A gamepad at rest does not block the other one, and what was held on a gamepad is released when it is removed.
        MoveStick(one, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, 1);
        PressSouth(one, true);
        RunFrame();
        // A newer report from a stick that is nearly at rest must not replace the full push on the
        // first gamepad.
        MoveStick(other, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, 0.1f);
        RunFrame();
        Assert.Equal(Vector2.UnitX, Devices.Gamepad.LeftStick);
        // Removed while its stick is pushed and its button held. No release follows, and the other
        // gamepad stays connected, so both values have to be cleared by the removal itself.
        SDL_DetachVirtualJoystick(one);
        RunFrame();
        Assert.Equal(Vector2.Zero, Devices.Gamepad.LeftStick);
        Assert.False(Devices.Gamepad[GamepadButton.South].IsHeld);
        SDL_DetachVirtualJoystick(other);
        RunFrame();
        Assert.Null(Devices.Gamepad);
    }
}
