using System.Globalization;

namespace Engine.Desktop;

/// <summary>Size of the window, whether it is full screen, and the resolution for that, stored in a file beside the saves.</summary>
sealed class WindowSettings
{
    static string File => Path.Combine(Clv.SaveGame.GetSaveFolder(), "window.txt");

    /// <summary>In the system's units; null if no size was stored.</summary>
    public (int width, int height)? Size { get; private set; }
    public bool IsFullScreen { get; private set; }
    /// <summary>In pixels; (0, 0) is the display's own resolution.</summary>
    public (int width, int height) FullScreenSize { get; private set; }

    public static WindowSettings Read()
    {
        var settings = new WindowSettings();
        try
        {
            var words = System.IO.File.Exists(File) ? System.IO.File.ReadAllText(File).Split() : [];
            if (words.Length < 3 || !TryParseNumber(words[0], out int width) || !TryParseNumber(words[1], out int height)) return settings;
            settings.Size = (Math.Clamp(width, 480, 16384), Math.Clamp(height, 270, 16384));
            settings.IsFullScreen = words[2] == "full";
            if (words.Length >= 5 && TryParseNumber(words[3], out width) && TryParseNumber(words[4], out height)) settings.FullScreenSize = (width, height);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Cannot read the window's last size: {failure.Message}");
        }
        return settings;
    }

    static bool TryParseNumber(string text, out int number) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out number);

    /// <summary>In full screen, the last size of the window is kept.</summary>
    public void Update((int width, int height) size, bool fullScreen, (int width, int height) fullScreenSize)
    {
        IsFullScreen = fullScreen;
        FullScreenSize = fullScreenSize;
        if (!fullScreen) Size = size;
    }

    public void Write()
    {
        var (width, height) = Size ?? Window.DefaultSize;
        try
        {
            System.IO.File.WriteAllText(File, $"{width} {height} {(IsFullScreen ? "full" : "window")} {FullScreenSize.width} {FullScreenSize.height}\n");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Cannot save the window's size: {failure.Message}");
        }
    }
}
