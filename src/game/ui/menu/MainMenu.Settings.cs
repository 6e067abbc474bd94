/*
 * Builds the option pages of the menu and connects their fields to the stored settings.
 * DefineSettings creates the pages once, from small factory methods that wrap a read and a write
 * delegate in a field. Fields write straight into the settings while the player edits; the save
 * action of a page then stores them and applies what has to wait until then. The reset methods
 * write defaults the same way and refresh their page, without saving.
 */
namespace Clv.UI;

// Most options take effect immediately. Saving writes the settings, cancelling restores the previous values.
public partial class MainMenu
{
    public Form optionsMenu, textMenu, audioMenu, videoMenu, controlsMenu, loggingMenu;
    /// <summary>
    /// Filled by GetEnumLabels, one entry per enum name. The choice fields ask for the labels again
    /// for each count and each displayed value, so the translations are kept.
    /// </summary>
    readonly Dictionary<string, Message[]> enumLabels = [];

    /// <summary>The only scene whose menu offers to invert the mouse.</summary>
    const string MouseInversionScene = "DivarIrozod";

    static GameSettings Settings => GameSettings.main;
    /// <summary>
    /// Tests the style in effect now. PreferredEpoch may already differ from it, because a newly
    /// chosen style waits for the next start.
    /// </summary>
    static bool IsModern => Settings.epoch == Epoch.Modern;
    internal static bool CanInvertMouse() => !IsConsolePlatform() && Stage.SceneName == MouseInversionScene;
    /// <summary>
    /// Decided by the platform alone, not by a connected device. A debug session that pretends to
    /// be a console also counts as having no keyboard.
    /// </summary>
    static bool HasKeyboard => !IsConsolePlatform() && !PlatformInfo.IsMobile;

    /// <summary>
    /// Runs from DefineMenu, after the shared fields such as divider and confirm have been
    /// assigned. The pages take those instances directly, so an earlier call would put nulls into
    /// them.
    /// </summary>
    void DefineSettings()
    {
        // The entries read textMenu and the other pages only when pressed, so they may refer to
        // forms that are assigned further down.
        optionsMenu = CreatePage("options", [CreateTitle("options:title"), flexibleSpace, divider, flexibleSpace,
            CreateEntry("text", "options:text", () => EnterMenu(textMenu)),
            CreateEntry("audio", "options:audio", () => EnterMenu(audioMenu)),
            CreateEntry("video", "options:video", () => EnterMenu(videoMenu)),
            CreateEntry("controls", "options:controls", () => EnterMenu(controlsMenu)),
            CreateEntry("logging", "options:logging", () => EnterMenu(loggingMenu), () => HasKeyboard),
            CreateEntry("credits", "options:credits", () => Popup_Credits()),
            CreateEntry("multiplayer", "options:multiplayer", () => Popup_Multiplayer()),
            flexibleSpace, flexibleSpace, dismiss]);

        // Holds the options of both styles; the availability checks hide those of the style not in
        // use. The modern size is shown as an offset from the normal scale: 0.25 in the field is
        // stored as a mainScale of 1.25, and 0 as 1.
        textMenu = CreateSettingsPage("text", GameSettings.SaveSettings, ResetTextOptions,
            CreateChoice("modern-layout", "text:modern-layout", "ModernLayout", () => (int)ModernSettings.preferredLayout, v => ModernSettings.preferredLayout = (Layout)v,
                () => IsModern && ModernSettings.isRegularLayoutAvailable, () => !ModernSettings.isCompactLayoutRequired),
            CreateNumber("modern-text-size", "text:modern-size", -1, 1, 0.05f, () => ModernSettings.mainScale - 1, v => ModernSettings.mainScale = v + 1,
                new DisplayOptions { continuousInput = false }, () => IsModern),
            CreateChoice("classic-text-speed", "text:classic-speed", "TextSpeed", () => GameSettings.TextSpeedIndex, v => GameSettings.TextSpeedIndex = v, () => Settings.epoch == Epoch.Classic),
            CreateChoice("classic-text-size", "text:classic-size", "TextSize", () => GameSettings.textSizeIndex, SetClassicTextSize, () => Settings.epoch == Epoch.Classic),
            CreateToggle("text-effects", "text:effects", () => Settings.enableTextEffects, v => Settings.enableTextEffects = v),
            CreateToggle("captions-auto-advance", "text:captions", () => Settings.captionAutoAdvance, v => Settings.captionAutoAdvance = v),
            CreateEntry("change-language", "text:change-language", ConfirmLanguageChange, () => !IsConsolePlatform()));

        // The field counts in whole steps from 0 to 10, the setting from 0 to 1. A stored 0.87 is
        // shown as 9, and restoring that would write 0.9, hence RestoreExactly.
        audioMenu = CreateSettingsPage("audio", GameSettings.SaveSettings, ResetAudioOptions,
            RestoreExactly(CreateNumber("volume", "audio:volume", 0, 10, 1, () => MathF.Round(Settings.volume * 10), v => Settings.volume = v / 10,
                new DisplayOptions { displayNumericalValue = true, displayDecimalPlaces = 0, textFilter = "capitalize" }), () => Settings.volume, v => Settings.volume = v),
            CreateToggle("captions", "audio:captions", () => Settings.captions, SetCaptions));

        // ApplyDisplayMode finds the field named "resolution" on this page and casts it to
        // EnumField, so its name and type must be kept.
        videoMenu = CreateSettingsPage("video", ApplyVideoSettings, ResetVideoOptions, CreateVideoFields());

        // The description of the gamepad has its own text as source, which changes when a gamepad
        // is connected or removed while the page is open.
        controlsMenu = CreateSettingsPage("controls", ApplyControlSettings, ResetControlsOptions,
            CreateEntry("show-controls", "controls:show", () => Popup_Controls()),
            new TextField { name = "active-gamepad", getText = GetActiveGamepadDescription, getAvailable = () => HasKeyboard, getSource = () => GetActiveGamepadDescription().body, displayOptions = new DisplayOptions { textStyle = "info" } },
            CreateToggle("toggle-gamepad", "controls:toggle-gamepad", () => Settings.enableGamepad, v => Settings.enableGamepad = v, () => HasKeyboard && !IsUsingGamepad),
            CreateToggle("toggle-rumble", "controls:toggle-rumble", () => Settings.enableRumble, SetRumble, () => !PlatformInfo.IsMobile),
            CreateToggle("toggle-keyboard", "controls:toggle-keyboard", () => Settings.keyboardAsGamepad, v => Settings.keyboardAsGamepad = v, () => HasKeyboard),
            CreateToggle("invert-mouse", "controls:invert-mouse", () => Settings.invertMouse, v => Settings.invertMouse = v, CanInvertMouse),
            CreateChoice("handedness", "controls:handedness", "Handedness", () => (int)ModernSettings.handedness, v => ModernSettings.handedness = (Handedness)v, () => IsModern));

        // Passing null for the reset action leaves out the button for the defaults.
        loggingMenu = CreateSettingsPage("logging", GameSettings.SaveSettings, null,
            CreateToggle("logging", "logging:toggle-logging", () => Settings.logging, v => Settings.logging = v));
    }

    // ---- fields

    TitleField CreateTitle(string message) => new() { getText = () => _(message) };

    /// <summary>
    /// Puts the given fields between a title and the shared confirm field. The title id derives
    /// from the name: "audio" looks up "audio:title", so a new page needs a message of that form.
    /// </summary>
    Form CreateSettingsPage(string name, Action onSave, Action reset, params FormField[] fields)
    {
        FormField[] resetFields = reset == null ? [] : [ResetActionField(reset)];
        var form = CreatePage(name, [CreateTitle(name + ":title"), flexibleSpace, divider, flexibleSpace, .. fields, .. resetFields, flexibleSpace, divider, flexibleSpace, confirm]);
        form.onSave = onSave;
        return form;
    }

    ActionField ResetActionField(Action reset) => new() { getLabel = () => _("set-defaults"), action = reset };

    /// <summary>
    /// Without an availability check the field is always offered. The label is looked up on each
    /// request, not when the field is created.
    /// </summary>
    ToggleField CreateToggle(string name, string label, BoolOutput read, BoolInput write, BoolOutput available = null) => new()
    {
        name = name, getLabel = () => _(label), getState = read, setState = write,
        getAvailable = available ?? (() => true),
        displayOptions = new DisplayOptions { textFilter = "capitalize" },
    };

    NumberField CreateNumber(string name, string label, float min, float max, float step, FloatOutput read, FloatInput write, DisplayOptions options, BoolOutput available = null) => new()
    {
        name = name, getLabel = () => _(label), minValue = min, maxValue = max, step = step, getValue = read, setValue = write,
        getAvailable = available ?? (() => true),
        displayOptions = options,
    };

    /// <summary>
    /// The index is both the position of the label and the value passed to the delegates. Where
    /// these cast it to an enum, as for Handedness, the enum's numeric values must match the order
    /// of the labels. A null label gives an empty message.
    /// </summary>
    EnumField CreateChoice(string name, string label, string enumName, IntOutput read, IntInput write, BoolOutput available = null, BoolOutput interactable = null) => new()
    {
        name = name, getLabel = () => label == null ? default : _(label),
        getCount = () => GetEnumLabels(enumName).Length, getIndexDisplayText = i => GetEnumLabels(enumName)[i],
        getSelectedIndex = read, setSelectedIndex = write,
        getAvailable = available ?? (() => true), getInteractable = interactable ?? (() => true),
    };

    /// <summary>Cancelling restores the exact previous setting. Without this it would restore the nearest value that the field can show.</summary>
    static T RestoreExactly<T, TSetting>(T field, Func<TSetting> read, Action<TSetting> write) where T : FormField
    {
        // Each call has its own variable, shared by the two handlers below: the first fills it
        // when the field stores its initial state, the second writes it back.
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
        // The index has to be stored first, because the apply call receives no argument.
        GameSettings.textSizeIndex = v;
        GameSettings.ApplyTextSizeSetting();
    }

    void ConfirmLanguageChange()
    {
        // The confirm button only records the choice. The scene is left from onClose, once the
        // popup is closing; after a cancel the flag is still false and nothing happens.
        bool isConfirmed = false;
        uiManager.ShowPopup(_("text:confirm-language-change"), new PopupOptions
        {
            onConfirm = () => isConfirmed = true,
            onCancel = () => { },
            onClose = () =>
            {
                if (isConfirmed) QuitToLanguageSelect();
            },
        });
    }

    // ---- audio

    /// <summary>Also clears the current caption when captions are switched off: without auto-advance it would stay on screen.</summary>
    static void SetCaptions(bool isOn)
    {
        Settings.captions = isOn;
        if (!isOn) Subtitler.main.ClearSound();
    }

    // ---- controls

    /// <summary>Whether the player uses an actual gamepad. The option to disable gamepads is hidden meanwhile, because a disabled gamepad could not enable it again. Without a gamepad, arrow keys that act as one do not count.</summary>
    internal static bool IsUsingGamepad => InputManager.device == InputManager.Device.Gamepad && GamepadActions.Pad != null;

    void SetRumble(bool isOn)
    {
        // Must be evaluated before the assignment below, which would make the old value
        // unavailable. Writing true while rumble is already on causes no vibration.
        bool switchedOn = isOn && !Settings.enableRumble;
        Settings.enableRumble = isOn;
        if (switchedOn) PreviewRumble();
    }

    /// <summary>Vibrates briefly from left to right.</summary>
    void PreviewRumble() => StartCoroutine(Gamepad.AnimateVibrations([0.6f, 0, 0], [0, 0.6f, 0], [0.2f, 0.2f, 0.2f], true));

    /// <summary>
    /// A disabled gamepad is reported as such even when one is connected.
    /// </summary>
    Message GetActiveGamepadDescription() =>
        !Settings.enableGamepad ? _("controls:disabled") : InputHelp.gamepadPresent ? InputHelp.CurrentGamepad.Name : _("controls:no-gamepad");

    /// <summary>
    /// The toggle on the page changes only the setting. The key bindings follow here, so cancelling
    /// the page has no bindings to undo.
    /// </summary>
    static void ApplyControlSettings()
    {
        GameSettings.SaveSettings();
        if (Settings.keyboardAsGamepad) Gamepad.actions.AddKeyboardBindings();
        else Gamepad.actions.RemoveKeyboardBindings();
    }

    // ---- defaults

    void ResetTextOptions()
    {
        // Only the options of the current style are reset, since those of the other one are hidden
        // on the page.
        if (IsModern)
        {
            ModernSettings.preferredLayout = Layout.Auto;
            ModernSettings.mainScale = 1;
        }
        else
        {
            Settings.textSize = 0;
            TextSettings.speed = 2;
        }
        Settings.captionAutoAdvance = true;
        Settings.enableTextEffects = true;
        // Comes last, so that the fields show the values written above.
        textMenu.RefreshView();
    }

    void ResetAudioOptions()
    {
        Settings.volume = GameSettings.DefaultVolume;
        // Goes through SetCaptions instead of writing the setting, so that a caption on screen is
        // cleared too.
        SetCaptions(false);
        audioMenu.RefreshView();
    }

    void ResetControlsOptions()
    {
        Settings.enableGamepad = Settings.enableRumble = true;
        Settings.keyboardAsGamepad = false;
        // Other scenes hide this option, so there the player's choice is left untouched.
        if (Stage.SceneName == MouseInversionScene) Settings.invertMouse = false;
        Settings.onscreenMainMenuButton = true;
        ModernSettings.handedness = Handedness.Any;
        controlsMenu.RefreshView();
    }
}
