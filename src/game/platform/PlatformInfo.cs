namespace Clv;

/// <summary>The one answer to every question about what the game runs on: a desktop, with mouse, touch and gamepad.</summary>
public static class PlatformInfo
{
    public static bool IsMobile => false;
    public static bool IsConsole => false;
}
