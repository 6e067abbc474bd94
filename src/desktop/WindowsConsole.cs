using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Connects the game to the console from which it was started, so that its messages can be read there. On Windows, a program with a window has no console of its own.</summary>
static class WindowsConsole
{
    const int StandardOutput = -11, StandardError = -12, ParentProcess = -1;
    const int File = 1, Pipe = 3;

    /// <summary>Has to be called before anything is written.</summary>
    public static void Attach()
    {
        if (!OperatingSystem.IsWindows()) return;
        nint output = GetStdHandle(StandardOutput), errors = GetStdHandle(StandardError);
        if (!AttachConsole(ParentProcess)) return;
        // Output that was redirected stays redirected.
        if (GetFileType(output) is File or Pipe) SetStdHandle(StandardOutput, output);
        if (GetFileType(errors) is File or Pipe) SetStdHandle(StandardError, errors);
    }

    [DllImport("kernel32")]
    static extern bool AttachConsole(int process);
    [DllImport("kernel32")]
    static extern nint GetStdHandle(int handleType);
    [DllImport("kernel32")]
    static extern bool SetStdHandle(int handleType, nint handle);
    [DllImport("kernel32")]
    static extern int GetFileType(nint handle);
}
