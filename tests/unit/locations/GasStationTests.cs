/*
 * Checks how the story variables shape the gas station: time of day, power, the objects and people
 * present, and the ways that are open. A test enters the station with a set of variables, lets the
 * scene run, and then moves Ravida through Marker.main or fires events. The surface lies near y =
 * 0 and the basement near y = -8, so a change of level shows in his height. ChangeLevel uses this
 * to wait for the stairs in either direction.
 */
using Clv;

namespace Tests.Locations;

public class GasStationTests : GasStationStage
{
    static readonly Vector3 parkedPosition = new(10.2f, 0, -2.4f);
    /// <summary>
    /// Looks only at the renderer's own flag, so the part must exist even when it is hidden.
    /// </summary>
    static bool IsVisible(string part) => Station.node.Find(part).Get<Renderer>().enabled;

    /// <summary>
    /// Night comes either from the variables of act one or from act three, which needs none. Only
    /// the row without variables in act one starts with the player locked.
    /// </summary>
    [Theory]
    [InlineData("", GameStateManager.Act.ActOne, false, false)]
    [InlineData("met-joseph+lamp-given", GameStateManager.Act.ActOne, false, true)]
    [InlineData(Night, GameStateManager.Act.ActOne, true, true)]
    [InlineData("", GameStateManager.Act.ActThree, true, true)]
    public void StoryDeterminesTimeOfDayAndArrival(string variables, GameStateManager.Act act, bool isNight, bool startsUnlocked)
    {
        EnterStation(variables, act);
        Stage.Play(0.5f);
        Assert.Equal(isNight, Station.isNight);
        Assert.Equal(!isNight, IsVisible("Tv"));
        Assert.Equal(startsUnlocked, !InputManager.main.locked && !Actor.suppressAll && Marker.main.unlocked);
        Assert.Equal(!isNight, IsMet("one:act-one-started"));
        // Long enough for the arrival to finish. From here on the rows must agree on an unlocked
        // player and a parked truck, whether or not they began with an arrival.
        Stage.Play(25);
        Assert.Equal(isNight ? 1 : 0, Station.power);
        Assert.True(!InputManager.main.locked && !Actor.suppressAll && Marker.main.unlocked);
        var truck = Stage.Find("GasStationTruck/Truck").Position;
        Assert.True(Vector3.Distance(parkedPosition, truck) < 0.1f, $"The truck is at {truck}");
    }

    [Fact]
    public void NightClipLoopKeepsPlayerLocked()
    {
        EnterStation(Night);
        Stage.Play(1);
        // The test takes this lock itself, so if it is gone after 12 seconds, the running scene
        // has released it.
        Marker.main.Lock();
        Stage.Play(12);
        Assert.True(Marker.main.locked);
    }

    /// <summary>Sends Ravida through the door or up the stairs, and waits until he has changed the level.</summary>
    static void ChangeLevel(string nodeName)
    {
        var previousPosition = Ravida.node.Position;
        Marker.main.Drop(Stage.Find(nodeName).Position, true);
        // The height alone is not enough, because the marker can still be locked while he is being
        // moved, and a following command has to reach an unlocked player.
        Assert.True(WaitFor(() => MathF.Abs(Ravida.node.Position.Y - previousPosition.Y) > 5 && Marker.main.unlocked, 20), $"Ravida is still at {Ravida.node.Position}");
    }

    [Fact]
    public void RestoredPowerTurnsDuskIntoNightOnSurface()
    {
        EnterStation("met-joseph+lamp-given+met-gamers+picked-up-d20");
        Stage.Play(1);
        Assert.True(Ravida.lampEnabled);
        ChangeLevel("GasStationEntrance");
        Assert.True(Ravida.lampEnabled && Station.isDusk);
        // The power returns while Ravida is in the basement. The lamp goes out there, but the
        // night clip is only checked once he is back on the surface.
        EventManager.TriggerEvent("reset-circuit-breaker");
        Stage.Play(6);
        Assert.False(Ravida.lampEnabled);
        Assert.Equal(1, Station.power, 0.01f);
        ChangeLevel("GasStationStaircase");
        Assert.True(Station.node.Get<ClipPlayer>()["GasStationNight"].Enabled);
        Assert.False(Actor.suppressAll);
        Assert.Equal(1, Station.power, 0.01f);
    }

    [Theory]
    [InlineData("met-joseph+lamp-given", true, false, false)]
    [InlineData("met-joseph+lamp-given+met-gamers", true, false, false)]
    [InlineData("met-joseph+lamp-given+met-gamers", false, true, true)]
    [InlineData("met-joseph+lamp-given+met-gamers+picked-up-d20", false, false, false)]
    public void DieGlowsInDarknessUntilPickedUp(string variables, bool isLampOn, bool isGlowing, bool isOffered)
    {
        EnterStation(variables);
        Stage.Play(1);
        // The die's own height is replaced by that of the basement floor, so that the player
        // stands next to it.
        Marker.main.Warp(GasStationD20.main.actor.node.Position with { Y = -8 });
        Stage.Play(0.2f);
        // The lamp is already on in these rows because of lamp-given, so only the dark rows have
        // to act.
        if (!isLampOn) Ravida.LampOff();
        Stage.Play(1);
        var die = GasStationD20.main.die;
        Assert.Equal(isGlowing, die.enabled && die.material.GetFloat("_Albedo") > 0.9f);
        // A tab that does not exist counts as not offered.
        Assert.Equal(isOffered, GasStationD20.main.actor.tab?.GetVisibleState() == true);
        // The notice by the stairs is only available with a light.
        Assert.Equal(!isLampOn, Stage.Find("ActorBasementSign").Get<Actor>().suppress);
    }

    [Theory]
    [InlineData("met-joseph+lamp-given", "Tv")]
    [InlineData("met-joseph+lamp-given+met-gamers+picked-up-d20", "")]
    [InlineData(Night, "Television")]
    [InlineData(Night + "+returned-lamp", "Television Lamp")]
    [InlineData(Night + "+vorozed-farm-setuptv", "")]
    public void VisibleObjectsFollowStory(string variables, string expected)
    {
        EnterStation(variables);
        Stage.Play(1);
        // The order is fixed, and the expected texts rely on it: with both the television and the
        // lamp the result is "Television Lamp". Empty entries are dropped below so that they leave
        // no extra spaces.
        string[] visible = [
            IsVisible("Tv") ? "Tv" : "",
            Stage.Find("GasStationTruck/Truck/TruckTop/Television") != null ? "Television" : "",
            Station.joseph.josephLamp is { enabled: true, intensity: > 0.5f } ? "Lamp" : ""];
        Assert.Equal(expected, string.Join(" ", visible.Where(t => t != "")));
    }

    [Fact]
    public void DoorOpensOnlyForCharactersWalkingThrough()
    {
        EnterStation("met-joseph+lamp-given");
        Stage.Play(1);
        var leaf = Stage.Find("GasStation/Door/Leaf");
        float Open() => Rotations.Angle(leaf.LocalRotation, Quaternion.Identity);
        // This target is right at the door but not behind it, so walking up to the door must leave
        // it closed.
        Marker.main.Drop(leaf.Position with { Y = 0, Z = 0.4f }, true);
        Stage.Play(5);
        Assert.Equal(0, Open(), 1f);
        Marker.main.Drop(Station.entrance.Position, true);
        Assert.True(WaitFor(() => Ravida.node.Position.Z > 1.6f, 5));
        Assert.True(Open() > 80, $"The door is only open by {Open()} degrees");
        Assert.True(WaitFor(() => Open() < 1, 2));
        // He may already have been taken down to the basement while the door was closing, where z
        // says nothing about the door.
        Assert.True(Ravida.node.Position.Z > 2 || GasStation.IsInBasement);
    }

    [Fact]
    public void SceneStartsFadedOut()
    {
        EnterStation();
        // No time is allowed to pass after entering, because the fade-in would lower the value.
        Assert.Equal(1, Camera.Main.Get<CameraFader>().alpha);
    }

    [Fact]
    public void PassageBehindTableOpensAfterDieIsTaken()
    {
        EnterStation("met-joseph+lamp-given+met-gamers");
        Stage.Play(1);
        Marker.main.Warp(Stage.Find("WaypointBasement").Position);
        var far = Stage.Find("ActorBreaker").Position with { Y = -8 };
        Marker.main.Drop(far, true);
        Stage.Play(8);
        // Ravida comes from the side with the larger x. Being more than 8 metres short of the
        // target after 8 seconds means that he was held up.
        Assert.True(Ravida.node.Position.X > far.X + 8, $"Ravida is at {Ravida.node.Position}");

        EventManager.TriggerEvent("grab-d20");
        Stage.Play(0.2f);
        Assert.False(IsVisible("Tv"));
        Assert.Null(Stage.Find("Gamers/HillsideBob"));
        // The same target as before, so only the event can explain why he now arrives.
        Marker.main.Drop(far, true);
        Stage.Play(10);
        Assert.True(Vector3.Distance(Ravida.node.Position, far) < 1, $"Ravida is at {Ravida.node.Position}");
    }

    [Theory]
    [InlineData(Night, false)]
    [InlineData(Night + "+left-gas-station", true)]
    [InlineData(Night + "+left-gas-station+met-reradoruvi", false)]
    public void ReradoruviReplacesJosephOnSecondVisit(string variables, bool isVisible)
    {
        EnterStation(variables);
        Stage.Play(1);
        Assert.Equal(isVisible, Stage.Find("Reradoruvi") != null);
        Assert.Equal(isVisible, Stage.Find("ActorJoseph").Get<Actor>().suppress);
        // This condition is not among the variables passed in. It has to result from entering the
        // station with both of its parts, which only the last row has.
        Assert.Equal(variables.EndsWith("met-reradoruvi"), IsMet("met-reradoruvi-and-then-left-gas-station"));
    }
}
