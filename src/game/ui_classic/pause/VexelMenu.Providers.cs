/*
 * Supplies the menu definition with row availability, translated options and current values.
 * Availability combines the console check with conditions from MainMenu and GameStateManager,
 * while values come straight from GameSettings. The settings pages depend on the value getters:
 * Revert methods copy their text into temporary variables, and Apply methods parse those variables
 * back. A changed text format therefore affects both directions.
 */
namespace Clv;

// What the menu's definition asks for: options, current values, and whether a row is available.
public partial class VexelMenu
{
    static GameSettings Settings => GameSettings.main;
    /// <summary>
    /// SystemPopupMenus formats its own console check with this too, so a change here reaches the
    /// prompts about unreadable files.
    /// </summary>
    internal static string FormatBool(bool value) => value ? "true" : "false";

    public bool IsAnyConsole => MainMenu.IsConsolePlatform();

    // ---- availability

    [Menu.Method] public string NotConsole() => FormatBool(!IsAnyConsole);
    [Menu.Method] public string IsConsole() => FormatBool(IsAnyConsole);
    /// <summary>
    /// Follows the console rule, as do the rows for the gamepad description, mouse and keyboard; a
    /// change to NotConsole affects them all.
    /// </summary>
    [Menu.Method] public string CanChangeLanguage() => NotConsole();
    [Menu.Method] public string CanShowActiveGamepadDescription() => NotConsole();
    /// <summary>
    /// Both conditions must hold: no console, and IsUsingGamepad false.
    /// </summary>
    [Menu.Method] public string CanToggleGamepad() => FormatBool(!IsAnyConsole && !MainMenu.IsUsingGamepad);
    [Menu.Method] public string CanShowMouseOptions() => NotConsole();
    [Menu.Method] public string CanShowKeyboardOptions() => NotConsole();
    [Menu.Method] public string CanInvertMouse() => FormatBool(MainMenu.CanInvertMouse());
    /// <summary>
    /// A further way to quit would have to be added here as well, or its row could appear without
    /// the heading.
    /// </summary>
    [Menu.Method] public string CanShowQuitHeading() => FormatBool(MainMenu.CanQuitToDesktop() || MainMenu.CanQuitToCircle());
    [Menu.Method] public string CanQuitToDesktop() => FormatBool(MainMenu.CanQuitToDesktop());
    [Menu.Method] public string CanQuitToCircle() => FormatBool(MainMenu.CanQuitToCircle());
    [Menu.Method] public string CanLoad() => FormatBool(!GlobalPersistentState.standaloneBuild && GameStateManager.main.canLoadInMenu);
    [Menu.Method] public string CanOpenZiruvodo() => FormatBool(MainMenu.CanOpenZiruvodo());

    // ---- options and values

    /// <summary>Returns any list of options that the languages translate.</summary>
    [Menu.Method] public string[] GetChoices(string name) => LocManager.main.GetEnumStrings(name);
    [Menu.Method] public string[] GetConfirmCancelOptions() => GetChoices("ConfirmCancel");
    [Menu.Method] public string[] GetVolumeOptions() => GetChoices("Volume");
    [Menu.Method] public string[] GetTextSpeedOptions() => GetChoices("TextSpeed");
    [Menu.Method] public string[] GetTextSizeOptions() => GetChoices("TextSize");

    /// <summary>
    /// ApplyAudioSettings compares the stored step with this text. A volume of 0.73 reads "7", so
    /// confirming the page with "7" keeps 0.73, while choosing "8" sets 0.8.
    /// </summary>
    [Menu.Method] public string GetCurrentVolume() => ((int)MathF.Round(Settings.volume * 10)).ToString();
    [Menu.Method] public string GetTextSpeed() => GameSettings.TextSpeedIndex.ToString();
    /// <summary>
    /// Returns the index as digits, which can't be confused with the "false" that marks an empty
    /// revert variable in RevertTextSettings.
    /// </summary>
    [Menu.Method] public string GetTextSize() => GameSettings.textSizeIndex.ToString();
    [Menu.Method] public string GetMouseInversionState() => FormatBool(Settings.invertMouse);
    [Menu.Method] public string GetGamepadEnabledState() => FormatBool(Settings.enableGamepad);
    [Menu.Method] public string GetRumbleEnabledState() => FormatBool(Settings.enableRumble);
    [Menu.Method] public string GetRumbleText() => LocManager.main.Loc("VIBRATION", "MENU_50");
    [Menu.Method] public string GetKeyboardAsGamepadState() => FormatBool(Settings.keyboardAsGamepad);
    [Menu.Method] public string GetCaptionState() => FormatBool(Settings.captions);
    [Menu.Method] public string GetCaptionAutoAdvanceState() => FormatBool(Settings.captionAutoAdvance);
    [Menu.Method] public string GetLoggingState() => FormatBool(Settings.logging);
    [Menu.Method] public string GetVersionName() => GameStateManager.manifest.version;

    /// <summary>
    /// Checks run from the setting to the device, and the name is fetched only once a gamepad is
    /// known to be present.
    /// </summary>
    [Menu.Method]
    public string GetActiveGamepadDescription() =>
        !Settings.enableGamepad ? LocManager.main.Loc("Disabled", "MiscStringTids.json|31")
        : InputHelp.gamepadPresent ? InputHelp.CurrentGamepad.Name
        : LocManager.main.Loc("No gamepad", "MiscStringTids.json|30");
}
