/*
 * Checks two scenes on the road that run on a timetable: DavivurVexel, which leads back to the
 * Underworld, and MeteorSighting. Each test raises the event that starts the sequence and then
 * compares the state at chosen moments. The durations passed to Stage.Play add up, so changing one
 * of them shifts the checks after it.
 */
using Clv;

namespace Tests.Locations;

public class RoadStopTests : PlayerStage
{
    /// <summary>A player who has stopped hears the mine, and leaves after 40 seconds. A player who drives on leaves after ten seconds without hearing it.</summary>
    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 40)]
    public void MineSoundsAndDepartureTimeDependOnStopping(bool hasStopped, float seconds)
    {
        EnterScene("DavivurVexel");
        Assert.True(InputManager.main.locked);
        Assert.True(WaitFor(() => !InputManager.main.locked, 12));
        var mine = AudioManager.main.sounds.Single(sound => sound.tags.Contains("mine-sounds"));
        GameStateManager.SetGameVar("underworld-stopped-at-davivur-vexel", hasStopped);
        EventManager.TriggerEvent("start-driving");
        // Together with the wait below, this places the departure between half a second before and
        // two and a half seconds after the given time.
        Stage.Play(seconds - 0.5f);
        Assert.Equal("DavivurVexel", Stage.SceneName);
        Assert.Equal(hasStopped, mine.Volume > 0.9f * mine.baseVolume);
        Assert.True(WaitFor(() => Stage.SceneName == "Underworld", 3));
        Stage.Step();
        Assert.False(InputManager.main.locked);
    }

    [Fact]
    public void PlayerCanLeaveBeforeMeteorImpact()
    {
        EnterScene("MeteorSighting");
        Stage.Play(1);
        var truck = Stage.Find("ActorTruck").Get<Actor>();
        Assert.True(truck.suppress);
        bool hasCrashed = false;
        EventManager.AddEventListener("meteor-crashed", () => hasCrashed = true);
        EventManager.TriggerEvent("pre-begin-meteor-event");
        Stage.Play(3.2f);
        Assert.False(truck.suppress);
        Assert.False(GameStateManager.CheckCondition("meteor-saw-impact"));
        Stage.Play(10);
        // The variable is already set 13.2 seconds after the start, ahead of the crash event
        // itself, while the light is still burning.
        Assert.True(GameStateManager.CheckCondition("meteor-saw-impact") && !hasCrashed);
        var light = Stage.FindAll<MeteorSighting>()[0].meteorLight;
        Assert.True(light.intensity > 0.1f);
        Stage.Play(15);
        Assert.True(hasCrashed);
        Assert.Equal(0, light.intensity, 0.01f);
    }
}
