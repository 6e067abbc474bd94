namespace Clv.UI;

// Most options take effect immediately. Saving writes the settings, cancelling restores the previous values.
public partial class MainMenu
{
    public Form optionsMenu, textMenu, audioMenu, videoMenu, controlsMenu, loggingMenu;
    readonly Dictionary<string, Message[]> enumLabels = [];

    /// <summary>The only scene in which the mouse can be inverted.</summary>
    const string mouseInversionScene = "DivarIrozod";

    static GameSettings settings => GameSettings.main;
    static bool IsModern => settings.epoch == Epoch.Modern;
    internal static bool CanInvertMouse() => !IsConsolePlatform() && Stage.SceneName == mouseInversionScene;
    static bool HasKeyboard => !IsConsolePlatform() && !PlatformInfo.IsMobile;

    void DefineSettings()
    {
        optionsMenu = Page("options", [Title("options:title"), flexibleSpace, divider, flexibleSpace,
            Entry("text", "options:text", () => EnterMenu(textMenu)),
            Entry("audio", "options:audio", () => EnterMenu(audioMenu)),
            Entry("video", "options:video", () => EnterMenu(videoMenu)),
            Entry("controls", "options:controls", () => EnterMenu(controlsMenu)),
            Entry("logging", "options:logging", () => EnterMenu(loggingMenu), () => HasKeyboard),
            Entry("credits", "options:credits", () => Popup_Credits()),
            Entry("multiplayer", "options:multiplayer", () => Popup_Multiplayer()),
            flexibleSpace, flexibleSpace, dismiss]);

        textMenu = SettingsPage("text", GameSettings.SaveSettings, ResetTextOptions,
            Choice("modern-layout", "text:modern-layout", "ModernLayout", () => (int)ModernSettings.preferredLayout, v => ModernSettings.preferredLayout = (Layout)v,
                () => IsModern && ModernSettings.isRegularLayoutAvailable, () => !ModernSettings.isCompactLayoutRequired),
            Number("modern-text-size", "text:modern-size", -1, 1, 0.05f, () => ModernSettings.mainScale - 1, v => ModernSettings.mainScale = v + 1,
                new DisplayOptions { continuousInput = false }, () => IsModern),
            Choice("classic-text-speed", "text:classic-speed", "TextSpeed", () => GameSettings.textSpeedIndex, v => GameSettings.textSpeedIndex = v, () => settings.epoch == Epoch.Classic),
            Choice("classic-text-size", "text:classic-size", "TextSize", () => GameSettings.textSizeIndex, SetClassicTextSize, () => settings.epoch == Epoch.Classic),
            Toggle("text-effects", "text:effects", () => settings.enableTextEffects, v => settings.enableTextEffects = v),
            Toggle("captions-auto-advance", "text:captions", () => settings.captionAutoAdvance, v => settings.captionAutoAdvance = v),
            Entry("change-language", "text:change-language", ConfirmLanguageChange, () => !IsConsolePlatform()));

        audioMenu = SettingsPage("audio", GameSettings.SaveSettings, ResetAudioOptions,
            RestoreExactly(Number("volume", "audio:volume", 0, 10, 1, () => MathF.Round(settings.volume * 10), v => settings.volume = v / 10,
                new DisplayOptions { displayNumericalValue = true, displayDecimalPlaces = 0, textFilter = "capitalize" }), () => settings.volume, v => settings.volume = v),
            Toggle("captions", "audio:captions", () => settings.captions, SetCaptions));

        videoMenu = SettingsPage("video", ApplyVideoSettings, ResetVideoOptions, VideoFields());

        controlsMenu = SettingsPage("controls", ApplyControlSettings, ResetControlsOptions,
            Entry("show-controls", "controls:show", () => Popup_Controls()),
            new TextField { name = "active-gamepad", getText = GetActiveGamepadDescription, getAvailable = () => HasKeyboard, getSource = () => GetActiveGamepadDescription().body, displayOptions = new DisplayOptions { textStyle = "info" } },
            Toggle("toggle-gamepad", "controls:toggle-gamepad", () => settings.enableGamepad, v => settings.enableGamepad = v, () => HasKeyboard && !IsUsingGamepad),
            Toggle("toggle-rumble", "controls:toggle-rumble", () => settings.enableRumble, SetRumble, () => !PlatformInfo.IsMobile),
            Toggle("toggle-keyboard", "controls:toggle-keyboard", () => settings.keyboardAsGamepad, v => settings.keyboardAsGamepad = v, () => HasKeyboard),
            Toggle("invert-mouse", "controls:invert-mouse", () => settings.invertMouse, v => settings.invertMouse = v, CanInvertMouse),
            Choice("handedness", "controls:handedness", "Handedness", () => (int)ModernSettings.handedness, v => ModernSettings.handedness = (Handedness)v, () => IsModern));

        loggingMenu = SettingsPage("logging", GameSettings.SaveSettings, null,
            Toggle("logging", "logging:toggle-logging", () => settings.logging, v => settings.logging = v));
    }

    // ---- fields

    TitleField Title(string message) => new() { getText = () => _(message) };

    Form SettingsPage(string name, Action onSave, Action reset, params FormField[] fields)
    {
        FormField[] last = reset == null ? [] : [ResetActionField(reset)];
        var form = Page(name, [Title(name + ":title"), flexibleSpace, divider, flexibleSpace, .. fields, .. last, flexibleSpace, divider, flexibleSpace, confirm]);
        form.onSave = onSave;
        return form;
    }

    ActionField ResetActionField(Action reset) => new() { getLabel = () => _("set-defaults"), action = reset };

    ToggleField Toggle(string name, string label, BoolOutput read, BoolInput write, BoolOutput available = null) => new()
    {
        name = name, getLabel = () => _(label), getState = read, setState = write,
        getAvailable = available ?? (() => true),
        displayOptions = new DisplayOptions { textFilter = "capitalize" },
    };

    NumberField Number(string name, string label, float min, float max, float step, FloatOutput read, FloatInput write, DisplayOptions options, BoolOutput available = null) => new()
    {
        name = name, getLabel = () => _(label), minValue = min, maxValue = max, step = step, getValue = read, setValue = write,
        getAvailable = available ?? (() => true),
        displayOptions = options,
    };

    EnumField Choice(string name, string label, string enumName, IntOutput read, IntInput write, BoolOutput available = null, BoolOutput interactable = null) => new()
    {
        name = name, getLabel = () => label == null ? default : _(label),
        getCount = () => GetEnumLabels(enumName).Length, getIndexDisplayText = i => GetEnumLabels(enumName)[i],
        getSelectedIndex = read, setSelectedIndex = write,
        getAvailable = available ?? (() => true), getInteractable = interactable ?? (() => true),
    };

    /// <summary>Cancelling restores the exact previous setting. Without this it would restore the nearest value that the field can show.</summary>
    static T RestoreExactly<T, TSetting>(T field, Func<TSetting> read, Action<TSetting> write) where T : FormField
    {
        TSetting initialValue = default;
        field.onStoreInitial += () => initialValue = read();
        field.onLoadInitial += () => write(initialValue);
        return field;
    }

    /// <summary>Returns the translated names of an option's values, in the order of their indices in the settings.</summary>
    public Message[] GetEnumLabels(string enumName) => enumLabels.TryGetValue(enumName, out var labels) ? labels
        : enumLabels[enumName] = Array.ConvertAll(LocManager.main.GetEnum(enumName).values, entry => _(entry.us, entry.tid));

    // ---- text

    static void SetClassicTextSize(int v)
    {
        GameSettings.textSizeIndex = v;
        GameSettings.ApplyTextSizeSetting();
    }

    void ConfirmLanguageChange()
    {
        bool confirmed = false;
        uiManager.ShowPopup(_("text:confirm-language-change"), new PopupOptions
        {
            onConfirm = () => confirmed = true,
            onCancel = () => { },
            onClose = () =>
            {
                if (confirmed) QuitToLanguageSelect();
            },
        });
    }

    // ---- audio

    /// <summary>Also clears the current caption when captions are switched off: without auto-advance it would stay on screen.</summary>
    static void SetCaptions(bool on)
    {
        settings.captions = on;
        if (!on) Subtitler.main.ClearSound();
    }

    // ---- controls

    /// <summary>Whether the player uses an actual gamepad. The option to disable gamepads is hidden meanwhile, because the player could not enable them again. Arrow keys that act as a gamepad do not count.</summary>
    internal static bool IsUsingGamepad => InputManager.device == InputManager.Device.Gamepad && GamepadActions.Pad != null;

    void SetRumble(bool on)
    {
        bool switchedOn = on && !settings.enableRumble;
        settings.enableRumble = on;
        if (switchedOn) PreviewRumble();
    }

    /// <summary>Vibrates briefly from left to right.</summary>
    void PreviewRumble() => StartCoroutine(Gamepad.AnimateVibrations([0.6f, 0, 0], [0, 0.6f, 0], [0.2f, 0.2f, 0.2f], true));

    Message GetActiveGamepadDescription() =>
        !settings.enableGamepad ? _("controls:disabled") : InputHelp.gamepadPresent ? InputHelp.CurrentGamepad.name : _("controls:no-gamepad");

    static void ApplyControlSettings()
    {
        GameSettings.SaveSettings();
        if (settings.keyboardAsGamepad) Gamepad.actions.AddKeyboardBindings();
        else Gamepad.actions.RemoveKeyboardBindings();
    }

    // ---- defaults

    void ResetTextOptions()
    {
        if (IsModern)
        {
            ModernSettings.preferredLayout = Layout.Auto;
            ModernSettings.mainScale = 1;
        }
        else
        {
            settings.textSize = 0;
            TextSettings.speed = 2;
        }
        settings.captionAutoAdvance = true;
        settings.enableTextEffects = true;
        textMenu.RefreshView();
    }

    void ResetAudioOptions()
    {
        settings.volume = 0.7f;
        SetCaptions(false);
        audioMenu.RefreshView();
    }

    void ResetControlsOptions()
    {
        settings.enableGamepad = settings.enableRumble = true;
        settings.keyboardAsGamepad = false;
        if (Stage.SceneName == mouseInversionScene) settings.invertMouse = false;
        settings.onscreenMainMenuButton = true;
        ModernSettings.handedness = Handedness.Any;
        controlsMenu.RefreshView();
    }
}
