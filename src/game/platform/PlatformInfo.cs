namespace Clv;

/// <summary>The kind of device on which the game runs. Always a desktop.</summary>
public static class PlatformInfo
{
    public static bool IsMobile => false;
    public static bool IsConsole => false;
}
