/*
 * Drives the tram through the mine and checks the turntable, the lamp, the ghosts, the sounds and
 * the ways out. A test first calls EnterMine, which builds a save for one section and one rail and
 * enters the scene from it. DriveTowards then moves the tram as a player would, with a simulated
 * mouse, and the tests read the result from the scene's tram, light and characters. Input can be
 * locked after entering or during a turn, so several tests wait for the pointer to be unlocked
 * before they drive.
 */
using Clv;
using static Walks.ScreenContent;

namespace Tests.Locations;

public class DavivurMineTests : PlayerStage
{
    const float PositionTolerance = 0.05f;

    static DavivurMineTram Tram => DavivurMineTram.main;
    static DavivurMineTramLight TramLight => DavivurMineTramLight.main;
    static bool IsMet(string condition) => GameStateManager.CheckCondition(condition, false);

    /// <summary>Resumes a save in this section of the mine.</summary>
    static void EnterMine(string section, string rail = "ab", string variables = "")
    {
        Begin();
        GameStateManager.SetGameVar("one:davivur-mine-collapse-happened", true);
        GameStateManager.SetGameVar("one:davivur-mine-section", section);
        GameStateManager.SetGameVar("one:davivur-mine-rail-" + rail, true);
        // The names are joined with plus signs and given without the prefix "one:". Without
        // RemoveEmptyEntries, an empty string would yield one empty name and set a variable called
        // "one:".
        foreach (string name in variables.Split('+', StringSplitOptions.RemoveEmptyEntries)) GameStateManager.SetGameVar("one:" + name, true);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("DavivurMine"));
        Stage.Play(0.5f);
    }

    /// <summary>Holds the mouse button down at this x position, from 0 to 1, for some seconds.</summary>
    static void DriveTowards(float x, float seconds)
    {
        Devices.Mouse.Delta = new Vector2(1);
        Devices.Mouse.Position = new Vector2(x, 0.4f) * Screen;
        // The pointer has to be in place for one step before the button goes down, and the release
        // needs a step to be noticed. The tram can roll on afterwards, so callers that need it at
        // rest must let more time pass.
        Stage.Step();
        Devices.Mouse.Left.Set(true);
        Stage.Play(seconds);
        Devices.Mouse.Left.Set(false);
        Stage.Step();
    }

    [Fact]
    public void TurntableStopsPassingTramAndTurnsToChosenRail()
    {
        EnterMine("a");
        DriveTowards(0.97f, 6);
        Assert.InRange(Tram.velocity, 2, 4);
        // One rail is switched off before the other is switched on, so that a single rail is
        // chosen when the event commits the choice.
        GameStateManager.SetGameVar("davivur-mine-rail-ab", false);
        GameStateManager.SetGameVar("davivur-mine-rail-ef", true);
        EventManager.TriggerEvent("davivur-mine-commit-turntable");
        // The tram is still rolling towards the middle. The turn may begin only when it has
        // arrived there, at the origin.
        Assert.True(WaitFor(() => Tram.powerDrain == 1, 30), $"The turntable does not start to turn; the tram is at {Tram.position.X}");
        Assert.True(Actor.suppressAll && Pointer.locked);
        Assert.InRange(Tram.position.Length(), 0, PositionTolerance);
        Assert.True(WaitFor(() => !Pointer.locked, 20));
        Assert.Equal(1, Tram.pivot);
        Assert.False(Actor.suppressAll);
        // Towards the end e, as far as the rail's range allows.
        DriveTowards(0.03f, 20);
        Stage.Play(5);
        Assert.Equal("e", GameStateManager.GetGameVar("davivur-mine-section").stringValue);
        // The range counts in the opposite direction to the body's local X, hence the minus sign.
        Assert.Equal(Tram.railRangeEF.X, -Tram.body.LocalPosition.X, 0.1f);
    }

    [Fact]
    public void WheelsRollWithoutSlipping()
    {
        const float Radius = 0.32f, Distance = 0.1f;
        EnterMine("a");
        var wheel = Tram.spokesLeft;
        Vector3 start = wheel.Position, contact = start - new Vector3(0, Radius, 0), contactOnWheel = wheel.PointToLocal(contact);
        // Half the rail length times the normalized position gives the present distance from the
        // middle, to which the 0.1 is added.
        Tram.SetAbsolutePosition(Tram.normalizedPosition * Tram.railLength / 2 + Distance);
        Stage.Step();
        Assert.Equal(Distance, Vector3.Distance(start, wheel.Position), 0.01f);
        // Rolling 0.1 on a radius of 0.32 turns the wheel by 0.3125 radians, which lifts the old
        // contact point by about 0.016 and hardly moves it sideways. A wheel that slid without
        // turning would carry it along by 0.1.
        Assert.InRange(Vector3.Distance(contact, wheel.PointToWorld(contactOnWheel)), 0, 0.02f);
    }

    [Fact]
    public void DarknessHidesActionsAndShowsGhosts()
    {
        EnterMine("c", "cd");
        Assert.True(WaitFor(() => FindText("A stage") != null, 5));
        Tap(FindNode("LampButton_Modern").Value);
        Stage.Play(2);
        Assert.Null(FindText("A stage"));
        Assert.Equal(0, TramLight.myLight.intensity);
        // Sparks make the ghosts visible.
        var ghosts = Stage.FindAll<DavivurMineGhost>();
        // The condition also plays: whenever the tram stands still, it is driven for half a
        // second, to the right if it is beyond -20 and to the left otherwise. This keeps it moving
        // until a ghost appears.
        Assert.True(WaitFor(() =>
        {
            if (Tram.velocity == 0) DriveTowards(Tram.position.X < -20 ? 0.9f : 0.1f, 0.5f);
            return ghosts.Exists(g => g.body.IsActiveInScene);
        }, 20));
        Tap(FindNode("LampButton_Modern").Value);
        Stage.Play(0.3f);
        Assert.DoesNotContain(ghosts, g => g.body.IsActiveInScene);
        Assert.False(Actor.suppressAll);
        Assert.InRange(TramLight.myLight.intensity, 1, 4);
    }

    [Theory]
    [InlineData("d", "cd", 0.5f)]
    [InlineData("a", "ab", 0)]
    [InlineData("b", "ab", 0)]
    public void TapeIsAudibleOnlyNearby(string section, string rail, float volume)
    {
        EnterMine(section, rail);
        // The light is on after entering, so one call switches it off.
        TramLight.ToggleLight();
        Stage.Play(6);
        Assert.Equal(volume, Stage.FindFirst<DavivurMineTapeLoop>().Get<SoundSource>().volume, 0.03f);
    }

    [Fact]
    public void SecondPressIsIgnoredWhileLightSwitches()
    {
        EnterMine("c", "cd");
        // If the second press counted, it would undo the first and the light would be on again
        // after the two seconds.
        for (int press = 0; press < 2; press++)
        {
            TramLight.ToggleLight();
            Stage.Play(0.05f);
        }
        Stage.Play(2);
        Assert.False(TramLight.lightEnabled);
        TramLight.ToggleLight();
        Stage.Play(1);
        Assert.True(TramLight.lightEnabled);
        Assert.False(Actor.suppressAll);
    }

    [Theory]
    [InlineData("davivur-mine-ravida-end")]
    [InlineData("davivur-mine-raverav-end")]
    public void ChosenExitWaitsUntilTramStops(string exitVariable)
    {
        EnterMine("turntable");
        Assert.True(WaitFor(() => !Pointer.locked, 10));
        DriveTowards(0.97f, 6.6f);
        Assert.InRange(Tram.velocity, 1.5f, 4);
        var raverav = Stage.FindFirst<DavivurMineRaverav>();
        GameStateManager.SetGameVar(exitVariable, true);
        EventManager.TriggerEvent("actor-lock");
        EventManager.TriggerEvent("davivur-mine-exit-decision");
        EventManager.TriggerEvent("actor-release");
        Assert.True(WaitFor(() => !raverav.onTram, 20), "Raverav does not get off");
        // Checked in the moment Raverav gets off, so the tram must have stopped before that and
        // not just afterwards.
        Assert.Equal(0, Tram.velocity);
        if (exitVariable == "davivur-mine-ravida-end") Assert.True(WaitFor(() => FindText("She is calling") != null, 60), "Ravida cannot leave the mine");
    }

    /// <summary>A player who reads fast can send Raverav to the stage and call her back at once.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(1)]
    public void TramContinuesAfterInterruptedStageVisits(float firstVisit)
    {
        EnterMine("c", "cd");
        var stage = Stage.FindFirst<DavivurMineStage>();
        var raverav = Stage.FindFirst<DavivurMineRaverav>();
        var usualExit = raverav.tramUnmountTransform;
        foreach (float seconds in (float[])[firstVisit, 0.3f])
        {
            stage.GetOff(static () => { });
            Stage.Play(seconds);
            BlockingManager.main.QueueScript("Back Gesture* raverav* ExitAll; Back Message Staging ComeBack");
            Stage.Play(0.1f);
        }
        Assert.True(WaitFor(() => !Tram.isWaitingForPassenger, 20), "The tram is still waiting for Raverav");
        // Leaves time for late effects of an interrupted visit, which could make the tram wait
        // again.
        Stage.Play(5);
        Assert.True(!Tram.isWaitingForPassenger && raverav.onTram);
        // A visit to the stage may change where Raverav gets off. If that were not undone, the
        // next exit would lead to the wrong place.
        Assert.Equal(usualExit, raverav.tramUnmountTransform);
    }

    [Theory]
    [InlineData("a", "ab", 1)]
    [InlineData("d", "cd", 2)]
    [InlineData("f", "ef", 3)]
    public void PlayerCanContinueAfterRandomInput(string section, string rail, int seed)
    {
        EnterMine(section, rail);
        TapRandomly(seed, () => EnterMine(section, rail));
        FinishConversation();
        // If the player has chosen a way out, it has to be open.
        if (IsMet("temp:mine-parting"))
        {
            if (!TramLight.lightEnabled) Tap(FindNode("LampButton_Modern").Value);
            Assert.True(WaitFor(() => Stage.SceneName != "DavivurMine" || FindText("She is calling") != null, 90), "No exit is available");
            return;
        }
        ExpectPlayerCanMove();
        Assert.True(WaitFor(() => !Pointer.locked, 10), "The input is still disabled");
        // The tram may stand at one end of its rail, where it can move only one way. Moving in
        // either direction is enough.
        foreach (float x in (float[])[0.05f, 0.95f])
        {
            var previousPosition = Tram.position;
            DriveTowards(x, 2);
            Stage.Play(3);
            if (Vector3.Distance(previousPosition, Tram.position) > 0.5f) return;
        }
        Assert.Fail($"The tram does not move from {Tram.position}");
    }

    [Theory]
    [InlineData("a", "ab", 0)]
    [InlineData("b", "ab", 0)]
    [InlineData("d", "cd", -1)]
    [InlineData("f", "ef", 1)]
    [InlineData("turntable", "cd", -1)]
    [InlineData("nowhere", "ab", 0)]
    public void ResumedGameRestoresRail(string section, string rail, float pivot)
    {
        EnterMine(section, rail);
        Assert.True(WaitFor(() => !Pointer.locked && !Actor.suppressAll, 20));
        // The pivot is 0 for the rail ab, -1 for cd and 1 for ef. It depends on the rail alone, so
        // even an unknown section restores it.
        Assert.Equal(pivot, Tram.pivot);
        Assert.True(Stage.FindFirst<DavivurMineRaverav>().onTram);
        // The sections b, d and f are at the right ends, so the tram has to leave them to the
        // left.
        DriveTowards(section is "b" or "d" or "f" ? 0.05f : 0.95f, 2);
        Assert.NotEqual(0, Tram.velocity);
    }
}
