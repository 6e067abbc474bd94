namespace Clv;

/// <summary>A strip of buttons for developers, above everything.</summary>
public class DebugBar : VexelBehavior
{
    /// <summary>A bar in the next scene comes up as the last one was left.</summary>
    public static bool visible;
}
