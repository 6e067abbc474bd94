/*
 * Answers the menu definition's questions about which rows are available, which options they offer
 * and what is currently set. Flags and numbers are returned as strings, and lists of options come
 * from LocManager. Nothing is cached: each call reads the settings, MainMenu or the game state
 * again. The value getters also supply the text that the Revert methods write into the menu's
 * temporary variables, so it has to remain readable for the Apply methods.
 */
namespace Clv;

// What the menu's definition asks for: options, current values, and whether a row is available.
public partial class VexelMenu
{
    static GameSettings settings => GameSettings.main;
    /// <summary>
    /// Gives lower-case words, whereas bool.ToString() would give "True" and "False".
    /// </summary>
    internal static string Say(bool yes) => yes ? "true" : "false";

    public bool IsAnyConsole => MainMenu.IsConsolePlatform();

    // ---- availability

    [Menu.Method] public string NotConsole() => Say(!IsAnyConsole);
    [Menu.Method] public string IsConsole() => Say(IsAnyConsole);
    [Menu.Method] public string CanChangeLanguage() => NotConsole();
    [Menu.Method] public string CanShowActiveGamepadDescription() => NotConsole();
    /// <summary>
    /// On a console the first test decides, and HoldsGamepad is not read.
    /// </summary>
    [Menu.Method] public string CanToggleGamepad() => Say(!IsAnyConsole && !MainMenu.HoldsGamepad);
    [Menu.Method] public string CanShowMouseOptions() => NotConsole();
    [Menu.Method] public string CanShowKeyboardOptions() => NotConsole();
    [Menu.Method] public string CanInvertMouse() => Say(MainMenu.CanInvertMouse());
    /// <summary>
    /// Uses the same two checks as the quit rows below, so the heading appears as soon as one of
    /// them is available.
    /// </summary>
    [Menu.Method] public string CanShowQuitHeading() => Say(MainMenu.CanQuitToDesktop() || MainMenu.CanQuitToCircle());
    [Menu.Method] public string CanQuitToDesktop() => Say(MainMenu.CanQuitToDesktop());
    [Menu.Method] public string CanQuitToCircle() => Say(MainMenu.CanQuitToCircle());
    /// <summary>
    /// A standalone build answers "false" before GameStateManager.main is read.
    /// </summary>
    [Menu.Method] public string CanLoad() => Say(!GlobalPersistentState.standaloneBuild && GameStateManager.main.canLoadInMenu);
    [Menu.Method] public string CanOpenZiruvodo() => Say(MainMenu.CanOpenZiruvodo());

    // ---- options and values

    /// <summary>Returns any list of options that the languages translate.</summary>
    [Menu.Method] public string[] GetChoices(string name) => LocManager.main.GetEnumStrings(name);
    [Menu.Method] public string[] GetConfirmCancelOptions() => GetChoices("ConfirmCancel");
    [Menu.Method] public string[] GetVolumeOptions() => GetChoices("Volume");
    [Menu.Method] public string[] GetTextSpeedOptions() => GetChoices("TextSpeed");
    [Menu.Method] public string[] GetTextSizeOptions() => GetChoices("TextSize");

    /// <summary>
    /// Turns the volume into a step: 0.7 gives "7", and so does 0.73. Rounding keeps a product just
    /// below a whole number from being cut to the step beneath.
    /// </summary>
    [Menu.Method] public string GetCurrentVolume() => ((int)MathF.Round(settings.volume * 10)).ToString();
    [Menu.Method] public string GetTextSpeed() => GameSettings.textSpeedIndex.ToString();
    [Menu.Method] public string GetTextSize() => GameSettings.textSizeIndex.ToString();
    [Menu.Method] public string GetMouseInversionState() => Say(settings.invertMouse);
    [Menu.Method] public string GetGamepadEnabledState() => Say(settings.enableGamepad);
    [Menu.Method] public string GetRumbleEnabledState() => Say(settings.enableRumble);
    [Menu.Method] public string GetRumbleText() => LocManager.main.Loc("VIBRATION", "MENU_50");
    [Menu.Method] public string GetKeyboardAsGamepadState() => Say(settings.keyboardAsGamepad);
    [Menu.Method] public string GetCaptionState() => Say(settings.captions);
    [Menu.Method] public string GetCaptionAutoAdvanceState() => Say(settings.captionAutoAdvance);
    [Menu.Method] public string GetLoggingState() => Say(settings.logging);
    [Menu.Method] public string GetVersionName() => GameStateManager.manifest.version;

    /// <summary>
    /// The setting is tested first, so a connected gamepad is still described as disabled while
    /// gamepads are turned off. CurrentGamepad is read only if one is present.
    /// </summary>
    [Menu.Method]
    public string GetActiveGamepadDescription() =>
        !settings.enableGamepad ? LocManager.main.Loc("Disabled", "MiscStringTids.json|31")
        : InputHelp.gamepadPresent ? InputHelp.CurrentGamepad.name
        : LocManager.main.Loc("No gamepad", "MiscStringTids.json|30");
}
