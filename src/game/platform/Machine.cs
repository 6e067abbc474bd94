namespace Clv;

/// <summary>The one answer to every question about the machine: a desktop, with mouse, touch and gamepad.</summary>
public static class Machine
{
    public const bool IsDesktop = true;
    public const bool IsMobile = false;
    public const bool IsConsole = false;
    public const bool IsEditor = false;
}
