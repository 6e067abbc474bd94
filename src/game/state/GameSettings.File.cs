/*
 * Loads, applies and writes the settings as pairs of name and value in an XML file. The settings
 * table drives both directions: its Write delegates supply the text for the file and the log, and
 * its Read delegates parse text and store the result in main, ModernSettings or GraphicsManager.
 * LoadSettings sets defaults first, then reads the file or creates it, and ReadSettings calls the
 * apply methods once the values are in place. Failures to read or write travel as
 * BadDataException, which LoadSettings passes on and SaveSettings turns into a popup.
 */
using System.Globalization;
using System.Xml;

namespace Clv;

// The settings file: one line for each setting, by name.
public partial class GameSettings
{
    /// <summary>
    /// Read has to throw before it stores anything, because ReadSettings relies on that to keep the
    /// earlier value. The delegates use main when they are called, not when the table is built.
    /// Names must be unique, or ToDictionary in GetSettingsDict throws.
    /// </summary>
    sealed record Setting(string Name, Func<string> Write, Action<string> Read);

    /// <summary>In the order of the file. An invalid number or text speed leaves its setting as it was.</summary>
    static readonly Setting[] settings =
    [
        new("epoch", () => main.PreferredEpoch.ToString(), text => main.PreferredEpoch = EpochUtility.FromString(text)),
        new("handedness", () => ModernSettings.handedness.ToString(), text => ModernSettings.handedness = HandednessUtility.FromString(text)),
        new("modernLayout", () => ModernSettings.preferredLayout.ToString(), text => ModernSettings.preferredLayout = LayoutUtility.FromString(text)),
        CreateFloatSetting("modernScale", () => ModernSettings.mainScale, n => ModernSettings.mainScale = n),
        new("textSpeed", () => main.textSpeed, text => main.textSpeed = textSpeedOptions.ContainsKey(text) ? text : main.textSpeed),
        CreateIntSetting("textSize", () => main.textSize, n => main.textSize = n),
        CreateFloatSetting("brightness", () => GraphicsManager.brightness, n => GraphicsManager.brightness = main.brightness = n),
        CreateFloatSetting("volume", () => main.volume, n => main.volume = n),
        CreateBoolSetting("invertMouse", () => main.invertMouse, value => main.invertMouse = value),
        CreateBoolSetting("console", () => main.console, value => main.console = value),
        CreateIntSetting("vSync", () => main.vSyncCount, n => main.vSyncCount = n),
        CreateBoolSetting("captions", () => main.captions, value => main.captions = value),
        CreateBoolSetting("enableGamepad", () => main.enableGamepad, value => main.enableGamepad = value),
        CreateBoolSetting("keyboardAsGamepad", () => main.keyboardAsGamepad, value => main.keyboardAsGamepad = value),
        CreateBoolSetting("enableRumble", () => main.enableRumble, value => main.enableRumble = value),
        CreateBoolSetting("logging", () => main.logging, value => main.logging = value),
        CreateIntSetting("loggingMask", () => main.loggingMask, n => main.loggingMask = n),
        CreateBoolSetting("downsample", () => main.downsample, value => main.downsample = value),
        new("language", () => main.language, text => main.language = text),
        CreateBoolSetting("captionAutoAdvance", () => main.captionAutoAdvance, value => main.captionAutoAdvance = value),
        CreateIntSetting("targetFrameRate", () => main.targetFrameRate, n => main.targetFrameRate = n),
        CreateBoolSetting("reducedTextEffects", () => main.reducedTextEffects, value => main.reducedTextEffects = value),
        CreateBoolSetting("onscreenMainMenuButton", () => main.onscreenMainMenuButton, value => main.onscreenMainMenuButton = value),
        CreateBoolSetting("enableTextEffects", () => main.enableTextEffects, value => main.enableTextEffects = value),
        CreateIntSetting("lastSaveSlot", () => main.lastSaveSlot, n => main.lastSaveSlot = Math.Clamp(n, 0, 2)),
    ];

    /// <summary>
    /// bool.ToString writes "True" or "False". On reading, text other than exactly "True", such as
    /// "true" or "1", gives false without a warning.
    /// </summary>
    static Setting CreateBoolSetting(string name, Func<bool> getValue, Action<bool> setValue) => new(name, () => getValue().ToString(), text => setValue(text == "True"));
    /// <summary>
    /// int.Parse runs before setValue, so "abc" or a number beyond the range of int throws and
    /// nothing is stored. The invariant culture keeps the file readable under other regional
    /// settings.
    /// </summary>
    static Setting CreateIntSetting(string name, Func<int> getValue, Action<int> setValue)
        => new(name, () => getValue().ToString(CultureInfo.InvariantCulture), text => setValue(int.Parse(text, CultureInfo.InvariantCulture)));
    /// <summary>
    /// A result that is infinite or NaN becomes a FormatException, so ReadSettings skips it with a
    /// warning and setValue does not see it.
    /// </summary>
    static Setting CreateFloatSetting(string name, Func<float> getValue, Action<float> setValue)
        => new(name, () => Maths.ToStringInvariant(getValue()), text => setValue(Maths.ToFloat(text) is var n && float.IsFinite(n) ? n : throw new FormatException($"\"{text}\" is not a number")));

    /// <summary>
    /// True from the start of LoadSettings, so a nested call returns at once, and false again after
    /// a BadDataException, so the next call retries.
    /// </summary>
    public static bool settingsLoaded;

    public static string GetSettingsFileName() => "settings.clv";
    public static string GetSettingsFilePath() => Path.Combine(SaveGame.GetSaveFolder(), GetSettingsFileName());

    /// <summary>Reads the settings file, or creates it. Does nothing once that has succeeded.</summary>
    public static void LoadSettings()
    {
        if (settingsLoaded) return;
        settingsLoaded = true;
        // Settings that the file lacks keep these values, and a new file is written from them.
        SetDefaultSettings();
        try
        {
            if (SafeFile.Exists(GetSettingsFilePath())) ReadSettingsFromFile();
            else WriteSettingsToFile();
        }
        catch (BadDataException)
        {
            settingsLoaded = false;
            throw;
        }
    }

    public static void ReadSettingsFromFile()
    {
        try
        {
            ReadSettings(SafeFile.Read(GetSettingsFilePath(), ReadValues, "failed while loading+parsing settings xml"));
            // Comes after ReadSettings, so the log lists the loaded values.
            Log.Info(GetSystemInfo());
        }
        catch (BadDataException)
        {
            // Callers that catch the exception can go on with the defaults.
            SetDefaultSettings();
            throw;
        }
    }

    static Dictionary<string, string> ReadValues(XmlElement root)
    {
        var values = new Dictionary<string, string>();
        // If a name occurs twice, the last value wins.
        foreach (XmlElement setting in root.SelectNodes("setting")) values[setting.GetAttribute("name")] = setting.GetAttribute("value");
        return values;
    }

    static void ReadSettings(Dictionary<string, string> values)
    {
        // Older files use this name.
        if (values.TryGetValue("riverCallsCaptions", out string oldCaptions)) values.TryAdd("captions", oldCaptions);
        // Goes through the table and not the file: unknown names in the file are ignored, and
        // settings without an entry keep their current value.
        foreach (var setting in settings)
        {
            if (!values.TryGetValue(setting.Name, out string text)) continue;
            try
            {
                setting.Read(text);
            }
            catch (Exception failure) when (failure is FormatException or OverflowException)
            {
                Log.Warning($"settings.clv: \"{text}\" is not a valid value of {setting.Name}, which stays {setting.Write()}");
            }
        }
        // Some scenes have no LocManager.
        if (LocManager.main.Exists()) ApplyLanguageSettings();
        ApplyEpoch();
        ApplyTextSpeedSetting();
        ApplyTextSizeSetting();
        ApplyVSyncSettings();
        // Shows the text from the file, including entries that were ignored or rejected, so it can
        // differ from the values in force.
        DebugManager.Log(() => "Loaded settings\n" + FormatValues(values), DebugMask.State);
    }

    public static Dictionary<string, string> GetSettingsDict() => settings.ToDictionary(s => s.Name, s => s.Write());

    static string FormatValues(Dictionary<string, string> values) => string.Concat(values.Select(v => $"{v.Key} = {v.Value}\n"));

    public static void WriteSettingsToFile()
    {
        var values = GetSettingsDict();
        try
        {
            SafeFile.Write(GetSettingsFilePath(), writer =>
            {
                writer.WriteStartElement("settings");
                foreach (var (name, value) in values)
                {
                    writer.WriteStartElement("setting");
                    writer.WriteAttributeString("name", name);
                    writer.WriteAttributeString("value", value);
                    writer.WriteEndElement();
                }
                writer.WriteEndElement();
            });
        }
        catch (Exception failure)
        {
            // Wraps whatever went wrong, so callers have one type to catch. The cause stays in
            // InnerException, which SaveSettings logs.
            throw new BadDataException("failed trying to write settings xml", failure);
        }
        DebugManager.Log(() => "Wrote settings\n" + FormatValues(values), DebugMask.State);
    }

    /// <summary>Writes the file. If that fails, the player is asked what to do.</summary>
    public static void SaveSettings()
    {
        try
        {
            WriteSettingsToFile();
        }
        catch (BadDataException failure)
        {
            Log.Warning($"{failure.Message}: {failure.InnerException?.Message}");
            Popups_Misc.BadData_FailedRetry();
        }
    }

    /// <summary>
    /// The values in memory and settingsLoaded stay as they are, so once settings are loaded it
    /// takes WriteSettingsToFile, not LoadSettings, to create the file again.
    /// </summary>
    public static void DeleteSettingsFile() => SafeFile.Delete(GetSettingsFilePath());
}
