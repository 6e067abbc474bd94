using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The error shown when the program has been moved out of its folder. SDL is missing then, too, so its message boxes cannot be used.</summary>
static class MissingContent
{
    const int ErrorIcon = 0x10;

    /// <param name="isUnattended">Writes to the terminal only: a message box would wait for a player.</param>
    public static void Report(bool isUnattended)
    {
        const string Message = """
            The game's files were not found.

            This program has to stay in its folder, beside "content". Move it back there, and make a shortcut to start it from elsewhere.
            """;
        Console.Error.WriteLine(Message);
        if (OperatingSystem.IsWindows() && !isUnattended) MessageBoxW(0, Message, Clv.Game.Title, ErrorIcon);
    }

    [DllImport("user32", CharSet = CharSet.Unicode)]
    static extern int MessageBoxW(nint owner, string text, string title, int type);
}
