namespace Clv;

/// <summary>Until the window has that size, or patience ends.</summary>
public class WaitUntilResolutionChanged(int width, int height, float timeout, Action fail) : Wait
{
    public override bool keepWaiting
    {
        get
        {
            timeout = MathF.Max(0, timeout - Clock.Delta);
            if (timeout > 0) return Devices.Display.Width != width || Devices.Display.Height != height;
            fail?.Invoke();
            return false;
        }
    }
}
