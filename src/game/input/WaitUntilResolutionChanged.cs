namespace Clv;

/// <summary>Waits until the window has the requested size or another new one, which the display may choose instead, but not longer than the timeout.</summary>
public class WaitUntilResolutionChanged(int width, int height, float timeout, Action fail) : Wait
{
    readonly (int, int) initialSize = Size;
    static (int, int) Size => (Devices.Display.Width, Devices.Display.Height);

    public override bool KeepWaiting
    {
        get
        {
            timeout = MathF.Max(0, timeout - Clock.Delta);
            if (timeout > 0) return Size != (width, height) && Size == initialSize;
            fail?.Invoke();
            return false;
        }
    }
}
