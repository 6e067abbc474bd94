namespace Clv;

// Rows store their values in game variables. Opening a page copies the settings into these, confirming it copies them back.
public partial class VexelMenu
{
    const string Volume = "temp:_menu-volume", Captions = "temp:_menu-captions";
    const string MouseInversion = "temp:_menu-mouse-inversion";
    const string GamepadEnabled = "temp:_menu-gamepad-enabled", RumbleEnabled = "temp:_menu-rumble-enabled", KeyboardAsGamepad = "temp:_menu-keyboard-as-gamepad";
    const string TextSpeed = "temp:_menu-text-speed", TextSize = "temp:_menu-text-size", CaptionAutoAdvance = "temp:_menu-caption-auto-advance";
    /// <summary>Text size and speed to restore when the text page is left without confirming it; "false" for none.</summary>
    const string RevertTextSize = "temp:_menu-revert-text-size", RevertTextSpeed = "temp:_menu-revert-text-speed";
    const string Logging = "temp:_menu-logging";

    static GameVariable Read(string name) => GameStateManager.GetGameVar(name);
    static void Write(string name, string value) => GameStateManager.SetGameVar(name, value, true);

    void Save()
    {
        GameSettings.SaveSettings();
        logSysInfo = true;
    }

    // ---- sound

    public void ApplyAudioSettings()
    {
        // A volume between two steps stays as it is until the player selects another step.
        if (Read(Volume).stringValue != GetCurrentVolume()) Settings.volume = Math.Clamp(Read(Volume).ToInteger() * 0.1f, 0, 1);
        Settings.captions = Read(Captions).ToBoolean();
        Save();
        if (!Settings.captions && Subtitler.main.Exists()) Subtitler.main.ClearSound();
    }

    public void RevertAudioSettings()
    {
        Write(Volume, GetCurrentVolume());
        Write(Captions, GetCaptionState());
    }

    // ---- mouse, gamepad, keyboard

    public void ApplyMouseSettings()
    {
        Settings.invertMouse = Read(MouseInversion).ToBoolean();
        Save();
    }

    public void RevertMouseSettings() => Write(MouseInversion, GetMouseInversionState());

    public void ApplyControlSettings()
    {
        Settings.enableGamepad = Read(GamepadEnabled).ToBoolean();
        Settings.enableRumble = Read(RumbleEnabled).ToBoolean();
        Settings.keyboardAsGamepad = Read(KeyboardAsGamepad).ToBoolean();
        if (Settings.keyboardAsGamepad) Gamepad.actions.AddKeyboardBindings();
        else Gamepad.actions.RemoveKeyboardBindings();
        Save();
    }

    public void RevertControlSettings()
    {
        Write(GamepadEnabled, GetGamepadEnabledState());
        Write(RumbleEnabled, GetRumbleEnabledState());
        Write(KeyboardAsGamepad, GetKeyboardAsGamepadState());
    }

    /// <summary>Vibrates first on the left, then on the right, if vibration is selected.</summary>
    public void RumblePreview()
    {
        Gamepad.RumblePreview?.Stop();
        if (Read(RumbleEnabled).ToBoolean()) Gamepad.RumblePreview = StartCoroutine(Gamepad.AnimateVibrations([0.6f, 0, 0], [0, 0.6f, 0], [0.2f, 0.2f, 0.2f], true));
    }

    // ---- text

    /// <summary>Applies the size at once. Leaving the page without confirming it restores the previous one.</summary>
    public void SetTextSize(string newSizeIndex)
    {
        Write(TextSize, newSizeIndex);
        GameSettings.textSizeIndex = Read(TextSize).ToInteger();
        GameSettings.ApplyTextSizeSetting();
        Save();
    }

    public void ApplyTextSettings()
    {
        SetTextOptions(Read(TextSize).ToInteger(), Read(TextSpeed).ToInteger());
        Settings.captionAutoAdvance = Read(CaptionAutoAdvance).ToBoolean();
        Save();
        Write(RevertTextSize, "false");
        Write(RevertTextSpeed, "false");
    }

    public void RevertTextSettings()
    {
        Write(CaptionAutoAdvance, GetCaptionAutoAdvanceState());
        int size = ReadOrInitialise(RevertTextSize, GetTextSize()), speed = ReadOrInitialise(RevertTextSpeed, GetTextSpeed());
        Write(TextSize, size.ToString());
        Write(TextSpeed, speed.ToString());
        if (size == GameSettings.textSizeIndex && speed == GameSettings.TextSpeedIndex) return;
        SetTextOptions(size, speed);
        GameSettings.SaveSettings();
    }

    static int ReadOrInitialise(string name, string currentValue)
    {
        if (Read(name).stringValue == "false") Write(name, currentValue);
        return Read(name).ToInteger();
    }

    static void SetTextOptions(int size, int speed)
    {
        GameSettings.textSizeIndex = size;
        GameSettings.TextSpeedIndex = speed;
        GameSettings.ApplyTextSizeSetting();
        GameSettings.ApplyTextSpeedSetting();
    }

    // ---- other settings

    public void ApplyMiscSettings()
    {
        Settings.logging = Read(Logging).ToBoolean();
        Save();
    }

    public void RevertMiscSettings() => Write(Logging, GetLoggingState());
}
