/*
 * Checks the film on the drive-in's screen, the event that reports the parked characters, and the
 * choice between staying for another conversation and leaving. Each test enters the scene afresh,
 * plays a fixed number of seconds and then compares state, so the expected values depend on those
 * times.
 */
using Clv;

namespace Tests.Locations;

public class DriveinTheaterTests : PlayerStage
{
    [Fact]
    public void FilmLoopsUntilEndedAndThenKeepsClosingShot()
    {
        EnterScene("DriveinTheater");
        var film = DriveinTheaterFilm.main;
        film.cutscenes = film.cutscenes[..5];
        float[] seconds = [2, 1, 1, 3, 1];
        for (int i = 0; i < 5; i++) film.cutscenes[i].timeout = seconds[i];
        // Starting on the last shot with no time left makes the film wrap to shot 0 at once.
        film.cursor = 4;
        film.timeout = 0;
        // The half second puts each sample between two cuts. Shots last 2, 1, 1, 3 and 1 seconds,
        // so samples at 0.5, 1.5 and 2.5 seconds see shots 0, 0 and 1, and the one at 8.5 sees
        // shot 0 again.
        Stage.Play(0.5f);
        var cursors = new List<int>();
        for (int i = 0; i < 9; i++, Stage.Play(1))
        {
            cursors.Add(film.cursor);
            Assert.Same(film.currentScene.gameObject, Assert.Single(film.cutscenes, shot => shot.gameObject.IsActive).gameObject);
        }
        Assert.Equal([0, 0, 1, 2, 3, 3, 3, 4, 0], cursors);

        film.EndFilm();
        Stage.Play(10);
        // The closing shot is number 3, the one before the last. Ten seconds exceed the whole
        // eight-second loop, so a film that still ran would have moved on.
        Assert.Equal(3, film.cursor);
        Assert.True(film.currentScene.gameObject.IsActive);
    }

    /// <summary>The characters have parked when both headlights are off. The event is raised once.</summary>
    [Fact]
    public void ParkedEventIsRaisedWhenHeadlightsAreOff()
    {
        EnterScene("DriveinTheater");
        int eventCount = 0;
        EventManager.AddEventListener("characters-parked", () => eventCount++);
        Stage.Play(9);
        Assert.Equal(0, eventCount);
        Stage.Play(15);
        Assert.Equal(1, eventCount);
    }

    [Theory]
    [InlineData("end-theater-conversation", "", 2)]
    [InlineData("end-theater-conversation", "three:overworld-theater-one-stay", 0)]
    [InlineData("end-theater-conversation-two", "three:overworld-theater-one-stay", 2)]
    [InlineData("end-theater-conversation-two", "three:overworld-theater-two-stay", 0)]
    [InlineData("end-theater-conversation-three", "three:overworld-theater-two-stay", 4)]
    public void NextConversationStartsOnlyIfPlayerStays(string endEvent, string stayVariable, float leaveDelay)
    {
        EnterScene("DriveinTheater", stayVariable == "" ? "" : stayVariable + "=true");
        Stage.Play(1);
        EventManager.TriggerEvent(endEvent);
        Stage.Play(5.5f);
        // A leaveDelay of 0 marks the rows where the player stays: a dialog must be running and
        // the scene must not change. In the other rows the overworld has to load instead.
        Assert.Equal(leaveDelay == 0, DialogManager.main.dialogRunning);
        Assert.Equal(leaveDelay > 0, WaitFor(() => Stage.SceneName == "OverworldActThree", 6));
    }
}
