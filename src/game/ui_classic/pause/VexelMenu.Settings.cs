namespace Clv;

// Rows store their values in game variables. Confirming a page copies them into the settings, cancelling restores them from there.
public partial class VexelMenu
{
    const string volume = "temp:_menu-volume", captions = "temp:_menu-captions";
    const string mouseInversion = "temp:_menu-mouse-inversion";
    const string gamepadEnabled = "temp:_menu-gamepad-enabled", rumbleEnabled = "temp:_menu-rumble-enabled", keyboardAsGamepad = "temp:_menu-keyboard-as-gamepad";
    const string textSpeed = "temp:_menu-text-speed", textSize = "temp:_menu-text-size", captionAutoAdvance = "temp:_menu-caption-auto-advance";
    /// <summary>Text size and speed to restore when the text page is left without confirming it; "false" for none.</summary>
    const string revertTextSize = "temp:_menu-revert-text-size", revertTextSpeed = "temp:_menu-revert-text-speed";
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
        if (Read(volume).stringValue != GetCurrentVolume()) settings.volume = Math.Clamp(Read(volume).ToInteger() * 0.1f, 0, 1);
        settings.captions = Read(captions).ToBoolean();
        Save();
        if (!settings.captions && Subtitler.main.Exists()) Subtitler.main.ClearSound();
    }

    public void RevertAudioSettings()
    {
        Write(volume, GetCurrentVolume());
        Write(captions, GetCaptionState());
    }

    // ---- mouse, gamepad, keyboard

    public void ApplyMouseSettings()
    {
        settings.invertMouse = Read(mouseInversion).ToBoolean();
        Save();
    }

    public void RevertMouseSettings() => Write(mouseInversion, GetMouseInversionState());

    public void ApplyControlSettings()
    {
        settings.enableGamepad = Read(gamepadEnabled).ToBoolean();
        settings.enableRumble = Read(rumbleEnabled).ToBoolean();
        settings.keyboardAsGamepad = Read(keyboardAsGamepad).ToBoolean();
        if (settings.keyboardAsGamepad) Gamepad.actions.AddKeyboardBindings();
        else Gamepad.actions.RemoveKeyboardBindings();
        Save();
    }

    public void RevertControlSettings()
    {
        Write(gamepadEnabled, GetGamepadEnabledState());
        Write(rumbleEnabled, GetRumbleEnabledState());
        Write(keyboardAsGamepad, GetKeyboardAsGamepadState());
    }

    /// <summary>Vibrates first on the left, then on the right.</summary>
    public void RumblePreview()
    {
        Gamepad.rumblePreview?.Stop();
        if (Read(rumbleEnabled).ToBoolean()) Gamepad.rumblePreview = StartCoroutine(Gamepad.AnimateVibrations([0.6f, 0, 0], [0, 0.6f, 0], [0.2f, 0.2f, 0.2f], true));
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
        settings.captionAutoAdvance = Read(captionAutoAdvance).ToBoolean();
        Save();
        Write(revertTextSize, "false");
        Write(revertTextSpeed, "false");
    }

    public void RevertTextSettings()
    {
        Write(captionAutoAdvance, GetCaptionAutoAdvanceState());
        int size = ReadOrInitialise(revertTextSize, GetTextSize()), speed = ReadOrInitialise(revertTextSpeed, GetTextSpeed());
        Write(textSize, size.ToString());
        Write(textSpeed, speed.ToString());
        if (size == GameSettings.textSizeIndex && speed == GameSettings.textSpeedIndex) return;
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
        GameSettings.textSpeedIndex = speed;
        GameSettings.ApplyTextSizeSetting();
        GameSettings.ApplyTextSpeedSetting();
    }

    // ---- other settings

    public void ApplyMiscSettings()
    {
        settings.logging = Read(logging).ToBoolean();
        Save();
    }

    public void RevertMiscSettings() => Write(logging, GetLoggingState());
}
