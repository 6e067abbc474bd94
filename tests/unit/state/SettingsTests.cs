/*
 * Checks how GameSettings loads, validates, applies, saves and recovers the settings in
 * settings.clv. A test usually writes XML by hand, calls Restart to load it as a new process
 * would, and then compares GameSettings.main, the display device or the text of the file. The file
 * lives in the temporary folder of StoryStage, so a test that writes nothing begins without one.
 * The settings themselves are static and would outlive a test, which is why Dispose returns them
 * to defaults.
 */
using Clv;

namespace Tests.State;

public class SettingsTests : StoryStage
{
    /// <summary>
    /// The static values are reset first, because base.Dispose points CLVDATA back at its former
    /// value and deletes the folder.
    /// </summary>
    public override void Dispose()
    {
        GameSettings.SetDefaultSettings();
        GraphicsManager.brightness = 1;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Simulates a restart of the game.</summary>
    static void Restart()
    {
        // Clearing the flag makes the settings count as not yet loaded, so that LoadSettings reads
        // the file again within the same process.
        GameSettings.settingsLoaded = false;
        GameSettings.LoadSettings();
    }

    string Written => System.IO.File.ReadAllText(GetPath("settings.clv"));
    /// <summary>
    /// Replaces only settings.clv, not other copies in the folder. The text is inserted unescaped,
    /// so it has to be well-formed XML.
    /// </summary>
    void Write(string settings) => System.IO.File.WriteAllText(GetPath("settings.clv"), $"<settings>{settings}</settings>");

    /// <summary>
    /// The expected rate is the smaller of 60 / vSyncCount and the requested rate, where -1
    /// requests no limit. Count 2 with 50 gives min(30, 50) = 30, and count 1 with 50 gives min(60,
    /// 50) = 50.
    /// </summary>
    [Theory]
    [InlineData(1, -1, 60)]
    [InlineData(2, -1, 30)]
    [InlineData(2, 50, 30)]
    [InlineData(1, 50, 50)]
    public void VSyncCountLimitsFrameRate(int vSyncCount, int requestedRate, int expectedRate)
    {
        Write($"""<setting name="vSync" value="{vSyncCount}"/><setting name="targetFrameRate" value="{requestedRate}"/>""");
        Restart();
        Assert.Equal((true, expectedRate), (Devices.Display.UsesVSync, Devices.Display.FrameRate));
    }

    [Fact]
    public void FirstStartWritesAllSettings()
    {
        // Starts from the opposite of the default, so the later False proves that loading applied
        // vSync 0 to the display.
        Devices.Display.UsesVSync = true;
        // Classic differs from the Modern that other tests expect, which shows that the written
        // epoch comes from DefaultEpoch.
        GameSettings.DefaultEpoch = Epoch.Classic;
        Restart();
        Assert.False(Devices.Display.UsesVSync);
        // Names, order and number format must match exactly, and only line endings may differ. A
        // setting that is added, renamed or moved has to be changed here too.
        Assert.Equal("""
            <?xml version="1.0" encoding="utf-8"?>
            <settings>
              <setting name="epoch" value="Classic" />
              <setting name="handedness" value="Any" />
              <setting name="modernLayout" value="Auto" />
              <setting name="modernScale" value="1" />
              <setting name="textSpeed" value="Steady" />
              <setting name="textSize" value="0" />
              <setting name="brightness" value="1" />
              <setting name="volume" value="0.7" />
              <setting name="invertMouse" value="False" />
              <setting name="console" value="False" />
              <setting name="vSync" value="0" />
              <setting name="captions" value="False" />
              <setting name="enableGamepad" value="True" />
              <setting name="keyboardAsGamepad" value="False" />
              <setting name="enableRumble" value="True" />
              <setting name="logging" value="False" />
              <setting name="loggingMask" value="-1" />
              <setting name="downsample" value="False" />
              <setting name="language" value="" />
              <setting name="captionAutoAdvance" value="True" />
              <setting name="targetFrameRate" value="-1" />
              <setting name="reducedTextEffects" value="False" />
              <setting name="onscreenMainMenuButton" value="True" />
              <setting name="enableTextEffects" value="True" />
              <setting name="lastSaveSlot" value="0" />
            </settings>
            """, Written, ignoreLineEndingDifferences: true);
    }

    /// <summary>
    /// Text that cannot be parsed falls back to the default: "loud" and NaN give 0.7, and
    /// 99999999999 exceeds an int and gives -1. Booleans are case-sensitive, so "true" is rejected.
    /// Slots are brought into the range 0 to 2, so 7 becomes 2 and -1 becomes 0.
    /// </summary>
    [Theory]
    [InlineData("volume", "0.25", "0.25")]
    [InlineData("volume", "loud", "0.7")]
    [InlineData("volume", "NaN", "0.7")]
    [InlineData("loggingMask", "99999999999", "-1")]
    [InlineData("captions", "True", "True")]
    [InlineData("captions", "true", "False")]
    [InlineData("riverCallsCaptions", "True", "")]
    [InlineData("lastSaveSlot", "7", "2")]
    [InlineData("lastSaveSlot", "-1", "0")]
    [InlineData("textSpeed", "Hasty", "Steady")]
    [InlineData("epoch", "Retro", "Retro")]
    [InlineData("epoch", "Baroque", "Modern")]
    [InlineData("handedness", "Third", "Any")]
    public void ReadSettingsAreAlwaysValid(string name, string value, string expected)
    {
        // The name appears twice to show that a duplicate is accepted and that the later entry
        // decides: captions "False" followed by "True" ends as True.
        Write($"<setting name='{name}' value='False'/><setting name='{name}' value='{value}'/>");
        Restart();
        // An empty result means that the name is missing from the dictionary, as for
        // riverCallsCaptions, which is read but not listed.
        Assert.Equal(expected, GameSettings.GetSettingsDict().GetValueOrDefault(name, ""));
        // riverCallsCaptions switches on captions. In the other rows, except captions "True",
        // captions must stay off.
        Assert.Equal(name == "riverCallsCaptions" || expected == "True", GameSettings.main.captions);
        Assert.Equal(name == "epoch" ? EpochUtility.FromString(expected) : Epoch.Modern, GameSettings.main.epoch);
    }

    [Fact]
    public void UnknownLanguageIsReset()
    {
        // The managers are needed here because the assertion reads LocManager.main.
        Begin();
        Write("<setting name='language' value='latin'/>");
        Restart();
        Assert.Equal((false, LanguageNames.English), (GameSettings.main.languageChosen, LocManager.main.activeLanguage.name));
    }

    [Fact]
    public void DamagedSettingsFallBackToPreviousCopy()
    {
        Restart();
        GameSettings.main.volume = 0.5f;
        GameSettings.SaveSettings();
        // The second save leaves 0.5 in the previous copy and 0.25 in settings.clv. Damaging
        // settings.clv must therefore bring back 0.5.
        GameSettings.main.volume = 0.25f;
        GameSettings.SaveSettings();
        System.IO.File.WriteAllText(GetPath("settings.clv"), "<settings><sett");
        Restart();
        Assert.Equal(0.5f, GameSettings.main.volume);
        // Overwrites the copies as well, so no readable file is left to fall back to and loading
        // has to throw.
        foreach (string file in Directory.GetFiles(folder)) System.IO.File.WriteAllText(file, "?");
        Assert.Equal("failed while loading+parsing settings xml", Assert.Throws<BadDataException>(Restart).Message);
        // Even after the exception the settings are usable, because they hold the defaults.
        Assert.Equal(0.7f, GameSettings.main.volume);
        // With the damaged settings deleted, the next restart is a first start again and writes
        // defaults.
        GameSettings.DeleteSettingsFile();
        Restart();
        Assert.Contains("0.7", Written);
    }

    [Fact]
    public void DelayedSettingsFileIsNotReplacedByDefaults()
    {
        // The folder exists, but nothing can be written there yet.
        Directory.CreateDirectory(GetPath("settings.clv.next"));
        // Without settings.clv this is a first start, and its write fails because a directory
        // occupies the name settings.clv.next.
        Assert.Throws<BadDataException>(Restart);
        Directory.Delete(GetPath("settings.clv.next"));
        Write("<setting name='volume' value='0.25'/>");
        // Called without clearing settingsLoaded, unlike Restart. The failed attempt must not have
        // marked the settings as loaded, or the file that arrived late would be ignored.
        GameSettings.LoadSettings();
        Assert.Equal(0.25f, GameSettings.main.volume);
    }
}
