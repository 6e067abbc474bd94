using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>Processor time of the game's own thread, which other processes hardly affect. Systems that cannot measure it return real time.</summary>
static partial class ThreadTimer
{
    const int ThreadClock = 3;

    struct Time
    {
        public nint Seconds, Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Time time);

    /// <summary>In milliseconds.</summary>
    public static double Now => OperatingSystem.IsLinux() && Read(ThreadClock, out var time) == 0
        ? time.Seconds * 1000.0 + time.Nanoseconds / 1e6
        : Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;

    /// <summary>Returns the slowest of 30 frames, in milliseconds. <paramref name="firstFrameAction"/> is called in the first one.</summary>
    public static double MeasureSlowestFrame(Action firstFrameAction = null)
    {
        double maxFrameTime = 0;
        for (int i = 0; i < 30; i++)
        {
            double startTime = Now;
            if (i == 0) firstFrameAction?.Invoke();
            Stage.Step();
            maxFrameTime = Math.Max(maxFrameTime, Now - startTime);
        }
        return maxFrameTime;
    }
}
