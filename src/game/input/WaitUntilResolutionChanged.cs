namespace Clv;

/// <summary>Until the window has that size, or one that the display gives instead, or patience ends.</summary>
public class WaitUntilResolutionChanged(int width, int height, float timeout, Action fail) : Wait
{
    readonly (int, int) before = Size;
    static (int, int) Size => (Devices.Display.Width, Devices.Display.Height);

    public override bool keepWaiting
    {
        get
        {
            timeout = MathF.Max(0, timeout - Clock.Delta);
            if (timeout > 0) return Size != (width, height) && Size == before;
            fail?.Invoke();
            return false;
        }
    }
}
