/*
 * Checks the lower and upper floor of the museum: where a saved game starts, which house lights
 * up, how the elevator moves the party and what can be heard. EnterMuseum stores the location and
 * floor in the saved game and then loads the scene, which picks the start position from them. The
 * tests continue with the jump methods of Museum or with events. GetVolume reads the loudness of a
 * group of sounds by tag.
 */
using Clv;

namespace Tests.Locations;

public class MuseumTests : PlayerStage
{
    static Node Ravida => Stage.Find("/Ravida");
    static Museum Museum => Stage.Find("/Staging").Get<Museum>();

    /// <summary>
    /// The variables are set and committed before the scene is entered, because the start position
    /// is chosen while it loads.
    /// </summary>
    static void EnterMuseum(string location = "", string floor = "")
    {
        Begin();
        GameStateManager.SetGameVar("two:museum-location", location);
        GameStateManager.SetGameVar("two:museum-floor", floor);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("Museum"));
        Stage.Step();
    }

    /// <summary>
    /// A known location wins over the floor: the cabin with floor upper starts downstairs, and the
    /// floor variable is corrected. Without a location the floor alone decides, and an unknown one
    /// such as attic leads to the entrance.
    /// </summary>
    [Theory]
    [InlineData("", "", "/_JumpEntrance", false)]
    [InlineData("", "upper", "/_JumpUpperElevator", true)]
    [InlineData("greenhouse", "", "/ActorGreenhouseLabelStand", true)]
    [InlineData("cabin", "upper", "/ActorCabin1LabelStand", false)]
    [InlineData("attic", "lower", "/_JumpEntrance", false)]
    public void SavedLocationDeterminesStartingPosition(string location, string floor, string expectedPosition, bool isUpstairs)
    {
        EnterMuseum(location, floor);
        Assert.Equal(0, Vector3.Distance(Ravida.Position, Stage.Find(expectedPosition, true).Position), 3f);
        Assert.Equal(isUpstairs, GameStateManager.CheckCondition("museum-floor=upper"));
        // One floor is inactive in each case, and the second argument lets Find return it all the
        // same.
        Assert.Equal((!isUpstairs, isUpstairs), (Stage.Find("/Lower", true).IsActive, Stage.Find("/Upper", true).IsActive));
        Assert.Equal(isUpstairs ? 1 : 0, CameraRig.main.controls["Top"].weight);
        Stage.Play(0.5f);
        Assert.Equal(isUpstairs, GetVolume("upstairs") > 0);
        Assert.Equal(!isUpstairs, GetVolume("downstairs") > 0);
    }

    /// <summary>
    /// The loudest sound with the tag decides, so zero means that the whole group is silent. If no
    /// sound has the tag, Max throws, so a misspelt tag does not pass as silence.
    /// </summary>
    static float GetVolume(string tag) => AudioManager.main.sounds.Where(s => s.tags.Contains(tag)).Max(s => s.Volume);

    /// <summary>Beside a house on the lower floor, that house lights up. On the upper floor, none does.</summary>
    [Fact]
    public void JumpingToLowerHouseLightsIt()
    {
        EnterMuseum();
        // The jumps are found by reflection, so a new public JumpTo method without parameters is
        // tested automatically. One that leads to no house downstairs must be added to the
        // exceptions below.
        foreach (var jump in typeof(Museum).GetMethods().Where(m => m.Name.StartsWith("JumpTo") && m.GetParameters().Length == 0))
        {
            jump.Invoke(Museum, null);
            Stage.Play(0.3f);
            var houses = Stage.FindAll<MuseumLowerDwelling>().Where(d => d.intensityTarget > 0).ToList();
            var nearest = Stage.FindAll<MuseumLowerDwelling>().MinBy(d => Vector3.Distance(d.node.Position, Ravida.Position));
            // Heights above 20 belong to the upper floor, where no lower house may be lit.
            bool isAtHouse = jump.Name is not ("JumpToEntrance" or "JumpToInformationDesk" or "JumpToLower") && Ravida.Position.Y < 20;
            if (isAtHouse) Assert.True(houses.Contains(nearest) && nearest.intensity == 1, $"{jump.Name}: {nearest.node.Path} is dark");
            if (Ravida.Position.Y > 20) Assert.Empty(houses);
        }
    }

    /// <summary>Raverav stands on ground from which no path leads away, and the elevator takes her nevertheless.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ElevatorTakesCompanionWithoutPath(bool goesDown)
    {
        EnterMuseum(goesDown ? "upper-elevator" : "lower-elevator");
        Stage.Play(1);
        // The island has the height of the floor where the ride begins, 30 or 0, but its small
        // mesh touches no other, so Raverav cannot walk to the elevator.
        var island = new Node("Island") { Position = new Vector3(60, goesDown ? 30 : 0, 60) };
        island.Add(new NavMesh { outline = [new(0, 0, 0), new(0, 0, 2), new(2, 0, 2), new(2, 0, 0)] });
        // The new mesh gets one step to take effect before Raverav is placed on it.
        Stage.Step();
        var raverav = Stage.Find("/Raverav").Get<CharacterManager>();
        raverav.SnapTo(island.Position + new Vector3(1, 0, 1), Axis.Forward);
        EventManager.TriggerEvent(goesDown ? "elevator-down-lock" : "elevator-up-lock");
        EventManager.TriggerEvent(goesDown ? "elevator-down" : "elevator-up");
        // The input lock marks the ride: it begins when the elevator starts and ends when the
        // party may move again.
        Assert.True(WaitFor(() => InputManager.main.locked, 15), "The elevator does not start");
        Assert.True(WaitFor(() => !InputManager.main.locked, 40), "The party does not get out");
        float floor = goesDown ? 0 : 30;
        Assert.All([Ravida, raverav.node, Stage.Find("/Hound")], character => Assert.Equal(floor, character.Position.Y, 0.3f));
        Assert.False(Actor.suppressAll);
        ExpectPlayerCanMove();
        // The stored location must be the elevator on the arrival floor, so a game loaded now
        // starts there.
        Assert.Equal(goesDown ? "lower-elevator" : "upper-elevator", GameStateManager.GetGameVar("museum-location").stringValue);
    }

    /// <summary>The sounds of the cabin must not be heard in the hall.</summary>
    [Fact]
    public void LeavingCabinEarlyRestoresHallSounds()
    {
        EnterMuseum("cabin");
        EventManager.TriggerEvent("ravida-enters-cabin");
        // Six seconds after entering, the exit and the end of the conversation arrive together,
        // and the hall sounds must return all the same.
        Stage.Play(6);
        EventManager.TriggerEvent("ravida-exits-cabin");
        EventManager.TriggerEvent("end-flora-conversation");
        Stage.Play(25);
        Assert.Equal(0, GetVolume("cabin-interior"));
        Assert.True(GetVolume("downstairs") > 0);
        ExpectPlayerCanMove();
        Assert.Equal(0, Vector3.Distance(Ravida.Position, Stage.Find("/Cabin/Outside").Position), 1f);
    }
}
