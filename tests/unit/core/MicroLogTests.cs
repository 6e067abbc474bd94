/*
 * Checks that the small log keeps its newest five lines, filters them by mode and hands its mode
 * on to new instances; the lines are static, so they are cleared first.
 */
using Clv;
using Tests.State;

namespace Tests.Core;

public class MicroLogTests : StoryStage
{
    [Fact]
    public void MicroLogKeepsFiveLinesAndStoresMode()
    {
        MicroLog.q.Clear();
        var log = new MicroLog();
        log.Log("unheard", "", LogKind.Error);
        log.NextMode();
        for (int i = 1; i <= 7; i++) log.Log("line " + i, "", LogKind.Info);
        Assert.Equal("line 3\nline 4\nline 5\nline 6\nline 7", MicroLog.microLogFormatted);
        Assert.Equal(MicroLog.LogMode.On, new MicroLog().mode);
        // In the mode after On, warnings are dropped and errors still pass.
        log.NextMode();
        log.Log("quiet", "", LogKind.Warning);
        log.Log("loud", "", LogKind.Error);
        Assert.EndsWith("line 7\nloud", MicroLog.microLogFormatted);
        log.NextMode();
        log.NextMode();
        Assert.Equal(MicroLog.LogMode.Off, new MicroLog().mode);
    }
}
