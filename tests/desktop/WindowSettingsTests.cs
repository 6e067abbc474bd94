/*
 * Reads window.txt from a temporary folder, then updates, writes and reads the settings again.
 */
using Engine.Desktop;

namespace Tests;

public class WindowSettingsTests
{
    /// <summary>
    /// Incomplete or unreadable text gives no size at all, but numbers out of range are moved to
    /// the nearest limit: 1 to 480, and 99999 to 16384.
    /// </summary>
    [Theory]
    [InlineData(null, null, null, false)]
    [InlineData("1600 900 full", 1600, 900, true)]
    [InlineData("1600 900", null, null, false)]
    [InlineData("wide high window", null, null, false)]
    [InlineData("1 99999 window", 480, 16384, false)]
    public void ReadWindowSettingsAreAlwaysValid(string written, int? width, int? height, bool fullScreen)
    {
        string folder = Directory.CreateTempSubdirectory("clv").FullName;
        Environment.SetEnvironmentVariable("CLVDATA", folder);
        if (written != null) File.WriteAllText(Path.Combine(folder, "window.txt"), written);
        var settings = WindowSettings.Read();
        Assert.Equal((width, height, fullScreen), (settings.Size?.width, settings.Size?.height, settings.IsFullScreen));
        settings.Update((800, 600), true, (1024, 768));
        settings.Write();
        var read = WindowSettings.Read();
        // In full screen, Update ignores the 800 by 600 and keeps the earlier size.
        Assert.Equal((width is { } wide ? (wide, height.Value) : Window.DefaultSize, true, (1024, 768)), (read.Size, read.IsFullScreen, read.FullScreenSize));
        Directory.Delete(folder, true);
    }
}
