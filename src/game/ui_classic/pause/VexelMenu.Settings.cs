namespace Clv;

// Rows store their values in game variables. Confirming a page copies them into the settings, cancelling restores them from there.
public partial class VexelMenu
{
    const string volume = "temp:_menu-volume", captions = "temp:_menu-captions";
    const string MouseInversion = "temp:_menu-mouse-inversion";
    const string GamepadEnabled = "temp:_menu-gamepad-enabled", RumbleEnabled = "temp:_menu-rumble-enabled", keyboardAsGamepad = "temp:_menu-keyboard-as-gamepad";
    const string textSpeed = "temp:_menu-text-speed", textSize = "temp:_menu-text-size", captionAutoAdvance = "temp:_menu-caption-auto-advance";
    /// <summary>Text size and speed to restore when the text page is left without confirming it; "false" for none.</summary>
    const string RevertTextSize = "temp:_menu-revert-text-size", RevertTextSpeed = "temp:_menu-revert-text-speed";
    const string logging = "temp:_menu-logging";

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
        if (Read(volume).stringValue != GetCurrentVolume()) Settings.volume = Math.Clamp(Read(volume).ToInteger() * 0.1f, 0, 1);
        Settings.captions = Read(captions).ToBoolean();
        Save();
        if (!Settings.captions && Subtitler.main.Exists()) Subtitler.main.ClearSound();
    }

    public void RevertAudioSettings()
    {
        Write(volume, GetCurrentVolume());
        Write(captions, GetCaptionState());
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
        Settings.keyboardAsGamepad = Read(keyboardAsGamepad).ToBoolean();
        if (Settings.keyboardAsGamepad) Gamepad.actions.AddKeyboardBindings();
        else Gamepad.actions.RemoveKeyboardBindings();
        Save();
    }

    public void RevertControlSettings()
    {
        Write(GamepadEnabled, GetGamepadEnabledState());
        Write(RumbleEnabled, GetRumbleEnabledState());
        Write(keyboardAsGamepad, GetKeyboardAsGamepadState());
    }

    /// <summary>Vibrates first on the left, then on the right.</summary>
    public void RumblePreview()
    {
        Gamepad.rumblePreview?.Stop();
        if (Read(RumbleEnabled).ToBoolean()) Gamepad.rumblePreview = StartCoroutine(Gamepad.AnimateVibrations([0.6f, 0, 0], [0, 0.6f, 0], [0.2f, 0.2f, 0.2f], true));
    }

    // ---- text

    /// <summary>Applies the size at once. Leaving the page without confirming it restores the previous one.</summary>
    public void SetTextSize(string newSizeIndex)
    {
        Write(textSize, newSizeIndex);
        GameSettings.textSizeIndex = Read(textSize).ToInteger();
        GameSettings.ApplyTextSizeSetting();
        Save();
    }

    public void ApplyTextSettings()
    {
        SetTextOptions(Read(textSize).ToInteger(), Read(textSpeed).ToInteger());
        Settings.captionAutoAdvance = Read(captionAutoAdvance).ToBoolean();
        Save();
        Write(RevertTextSize, "false");
        Write(RevertTextSpeed, "false");
    }

    public void RevertTextSettings()
    {
        Write(captionAutoAdvance, GetCaptionAutoAdvanceState());
        int size = ReadOrInitialise(RevertTextSize, GetTextSize()), speed = ReadOrInitialise(RevertTextSpeed, GetTextSpeed());
        Write(textSize, size.ToString());
        Write(textSpeed, speed.ToString());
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
        Settings.logging = Read(logging).ToBoolean();
        Save();
    }

    public void RevertMiscSettings() => Write(logging, GetLoggingState());
}
