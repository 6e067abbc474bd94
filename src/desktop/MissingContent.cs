using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The errors shown when the program has been separated from its files. SDL may be missing, too, so its message boxes cannot be used.</summary>
static class MissingContent
{
    const int ErrorIcon = 0x10;

    /// <summary>Without the first two, the screen would stay empty. Without the last one, the Modern style would have no menu.</summary>
    static readonly string[] requiredFiles = ["Manifest.json", "gameVariables.xml", "Menus/MainMenu.txt"];

    /// <summary>Returns the message for the player, or null if nothing is missing.</summary>
    public static string Find()
    {
        if (!Directory.Exists(Resources.Folder))
            return """
                The game's files were not found.

                If you have opened the game inside a ZIP file, extract the whole ZIP file first. Otherwise, move this program back into its folder, beside "content", and make a shortcut to start it from elsewhere.
                """;
        if (Array.Find(requiredFiles, file => !File.Exists(Path.Combine(Resources.Folder, file))) is not { } missingFile) return null;
        return $"""
            The game's file "content/{missingFile}" is missing.

            Extract or copy the whole game again.
            """;
    }

    /// <param name="isUnattended">Writes to the terminal only: a message box would wait for a player.</param>
    public static void Report(string message, bool isUnattended)
    {
        Console.Error.WriteLine(message);
        if (OperatingSystem.IsWindows() && !isUnattended) MessageBoxW(0, message, Clv.Game.Title, ErrorIcon);
    }

    [DllImport("user32", CharSet = CharSet.Unicode)]
    static extern int MessageBoxW(nint owner, string text, string title, int type);
}
