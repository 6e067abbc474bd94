using Engine.Desktop;

namespace Tests;

public sealed class FramePacerTests : IDisposable
{
    const ulong Second = 1_000_000_000, DrawingTime = 3_000_000;

    public void Dispose() => Devices.Display.FrameRate = 60;

    /// <summary>Returns the game time of each frame within ten seconds. Without a display rate, the game does not wait for the display.</summary>
    static List<float> MeasureSteps(float? displayRate)
    {
        ulong time = Second, end = 11 * Second;
        var pacer = new FramePacer(time) { DisplayRate = displayRate ?? float.PositiveInfinity };
        var steps = new List<float>();
        while (time < end)
        {
            steps.Add(pacer.Smooth(pacer.BeginFrame(time)));
            time += DrawingTime;
            // The frame appears with the display's next refresh.
            if (displayRate is { } rate) time = (ulong)((Math.Floor(time / (double)Second * rate) + 1) / rate * Second);
            time += pacer.GetTimeUntilNextFrame(time);
        }
        return steps;
    }

    [Theory]
    [InlineData(null, 60, 60)]
    [InlineData(null, 30, 30)]
    [InlineData(30f, 60, 30)]
    [InlineData(50f, 60, 50)]
    [InlineData(59.94f, 60, 59.94f)]
    [InlineData(60.02f, 60, 60.02f)]
    [InlineData(75f, 60, 60)]
    public void StepsMatchFrameDuration(float? displayRate, int requestedRate, float expectedRate)
    {
        Devices.Display.FrameRate = requestedRate;
        var steps = MeasureSteps(displayRate);
        Assert.Equal(expectedRate * 10, steps.Count, 2f);
        Assert.All(steps.Skip(2), step => Assert.Equal(1 / expectedRate, step, 0.0001f));
    }
}
