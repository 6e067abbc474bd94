/*
 * Checks the farm scene: its clock, the band's song, the loom, the walk arm in arm with Raverav,
 * and the signal that switches between barn and cave. The tests enter through EnterFarm, which
 * also plays half a second, and choose the point of the story with the constants of the base
 * class. They then call the scene's objects directly or raise events, and wait for the state that
 * should follow. Several interrupt a transition on purpose, to see that nothing stays locked or
 * half switched.
 */
using Clv;

namespace Tests.Locations;

public class VorozedFarmTests : VorozedFarmStage
{
    /// <summary>Every view of the scene depends on this timing.</summary>
    [Theory]
    [InlineData(0, 0.4f, 15)]
    [InlineData(0.5f, 0.75f, 17)]
    [InlineData(0.5f, 0.84f, 32)]
    [InlineData(0.5f, 0.94f, 88)]
    public void FarmClockSlowsNearEnd(float initialTime, float finalTime, float seconds)
    {
        EnterFarm();
        Stage.Find("Rail").IsActive = false;
        Farm.SetTimeImmediately(initialTime);
        Farm.SetTime(1);
        double startTime = Clock.Time;
        Assert.True(WaitFor(() => Farm.time >= finalTime, 120));
        // The rows from 0.5 show the slowing: 0.75 to 0.84 takes about 15 seconds, but the similar
        // stretch from 0.84 to 0.94 about 56. Each total may be off by 1.5 seconds.
        Assert.Equal(seconds, Clock.Time - startTime, 1.5f);
    }

    [Fact]
    public void SongLimitsFarmTimeExceptImmediateChanges()
    {
        EnterFarm(RavidaAlone);
        Assert.Equal(0.417f, Farm.time, 0.001f);
        EventManager.TriggerEvent("vorozed-farm-band-outro");
        Farm.SetTime(0);
        // After the outro event a request for 0 is held at 0.167. The immediate change below goes
        // to 0.1, under that limit, and moves the target along with the time.
        Assert.Equal(0.167f, Farm.timeTarget, 0.001f);
        Farm.SetTimeImmediately(0.1f);
        Assert.Equal(0.1f, Farm.timeTarget);
    }

    [Fact]
    public void BandSongLowersEngineVolume()
    {
        EnterFarm(RavidaAlone);
        Ravida.Get<CharacterManager>().SnapTo(Stage.Find("ActorBand/Listening"));
        Stage.Step();
        var engine = Stage.Find("Engine").Get<SoundSource>();
        // Taken one step after Ravida is put in place, as the reference from before the song has
        // lowered the engine to a quarter.
        float previousVolume = engine.volume;
        Stage.Play(6);
        Assert.True(Stage.Find("Song").Get<SoundSource>().IsPlaying);
        Assert.Equal(previousVolume / 4, engine.volume, 0.005f);
    }

    [Theory]
    [InlineData("", true)]
    [InlineData(RavidaAlone, false)]
    public void LoomIsSilentWithoutWeaver(string variables, bool isPlaying)
    {
        EnterFarm(variables);
        // Sources without a clip are passed over by the null check.
        Assert.Equal(isPlaying, Stage.FindAll<SoundSource>().Any(s => s.clip?.name == "LoomThread" && s.IsPlaying));
    }

    /// <summary>When both are arm in arm, a second actor with other positions replaces the first.</summary>
    [Fact]
    public void ExactlyOneLoomActionIsActive()
    {
        EnterFarm(WithRaverav);
        var help = VorozedFarmRaveravHelp.main;
        Assert.Equal("ActorLoom", GetActiveLoomActors());
        help.StartHelp();
        Assert.True(WaitFor(() => help.lockCharacters, 30));
        Assert.Equal("ActorLoomTwo", GetActiveLoomActors());
        help.StopHelp();
        Assert.Equal("ActorLoom", GetActiveLoomActors());

        // Joins the names of all active actors, so one comparison also catches the wrong numbers:
        // both would give "ActorLoom ActorLoomTwo", none an empty text.
        static string GetActiveLoomActors() => string.Join(" ", ((string[])["ActorLoom", "ActorLoomTwo"]).Where(name => Stage.Find(name).Get<ActorAction>().IsActive));
    }

    [Fact]
    public void RaveravAsksForArmOncePerVisit()
    {
        EnterFarm(WithRaverav);
        var help = VorozedFarmRaveravHelp.main;
        var conversation = Stage.Find("ActorRaverav").Get<ActorAction>();
        Assert.True(conversation.IsActive);
        help.StartHelp();
        Assert.True(WaitFor(() => help.lockCharacters, 30));
        Assert.False(conversation.IsActive);
        help.StopHelp();
        // Ending the walk must not bring the conversation back, or he would ask again during the
        // same visit.
        Assert.False(conversation.IsActive);
    }

    /// <summary>One weight controls both characters. If Ravida takes the stairs while they are still joining, both have to be released.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2.5f)]
    [InlineData(6)]
    [InlineData(14)]
    public void StairsCanBeTakenWhileRaveravJoins(float seconds)
    {
        EnterFarm(WithRaverav);
        var help = VorozedFarmRaveravHelp.main;
        help.StartHelp();
        // A second start while the first is under way must not add a lock that the single release
        // leaves behind.
        help.StartHelp();
        // The four durations interrupt the joining at different stages, from before any time has
        // passed.
        Stage.Play(seconds);
        TriggerAction("ActorTwo", "Enter");
        // All three must hold at the same moment: she is upstairs, the marker is free and input is
        // unlocked.
        Assert.True(WaitFor(() => Ravida.Position.Y > 8 && Marker.main.unlocked && !InputManager.main.locked, 60),
            $"Ravida is at {Ravida.Position}; weight {help.weight}, locks {Marker.main.lockCount}, input {InputManager.main.locked}");
        Assert.False(help.helpEnabled);
        Assert.Equal(0, help.weight);
        // Her root must be back on its node, or she would stay drawn beside the place where she
        // stands.
        Assert.Equal(0, help.ravidaRoot.LocalPosition.Length(), 0.01f);
        Assert.True(WaitFor(() => Stage.Find("Raverav").Position.Y > 8, 20), "Raverav does not come upstairs");
    }

    [Fact]
    public void TuningBackRestoresBarn()
    {
        EnterFarm(WithRaverav);
        var signal = VorozedFarmSignal.main;
        Farm.SetTimeImmediately(0.7f);
        signal.TuneToCave();
        Stage.Play(3);
        // Three seconds in, the change is still under way and both sets are active, so the next
        // call reverses it halfway.
        Assert.All(signal.barnObjects.Concat(signal.caveObjects), part => Assert.True(part.IsActive));
        signal.TuneToBarn();
        Stage.Play(4);
        Assert.Equal(VorozedFarmSignalState.Barn, signal.state);
        Assert.True(signal.barnObjects[0].IsActive && !signal.caveObjects[0].IsActive);
        // A full change after the reversal shows that the interrupted one left nothing behind that
        // blocks it.
        signal.TuneToCave();
        Stage.Play(7);
        Assert.Equal(VorozedFarmSignalState.Cave, signal.state);
    }
}
