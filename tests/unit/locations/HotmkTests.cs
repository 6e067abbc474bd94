/*
 * Plays the Hotmk scene and checks where the party starts, how it walks down to the fire, how the
 * gate reacts to the player and what a narrow window shows. The tests go through Enter, which
 * loads the scene with its story variables and plays one second, so the party has been placed
 * before anything is read. After that they steer with taps and Marker.main.Drop, let stage time
 * pass and read the results from the nodes, HotmkCamera.main and Marker.main.
 */
using Clv;
using Walks;

namespace Tests.Locations;

/// <summary>The entry points of the hall, the stairs and the gate.</summary>
public class HotmkTests : PlayerStage
{
    /// <summary>
    /// Appended to other variables with a plus sign. With zaveri-played-full it turns the expected
    /// start from the locked Ending spots into the unlocked Zaveri spots.
    /// </summary>
    const string AfterGateUnlocked = "three:hotmk-talked-to-donald-and-zari-after-zaveri=true";

    static CharacterManager GetCharacter(string name) => Stage.Find(name).Get<CharacterManager>();

    /// <summary>
    /// The plus sign separates variables, so it is added only when there are some to append;
    /// otherwise the list would end in an empty entry.
    /// </summary>
    static void Enter(string variables = "")
    {
        EnterScene("Hotmk", "raverav-companion+ravida-limp" + (variables == "" ? "" : "+" + variables));
        Stage.Play(1);
    }

    /// <summary>The entry point and the progress of the story decide where the party starts and which character leads it.</summary>
    [Theory]
    [InlineData("", "Broken", "Ravida", 1, false)]
    [InlineData("three:hotmk-entry-point=somewhere", "Broken", "Ravida", 1, false)]
    [InlineData("three:hotmk-entry-point=fixed-bridge+" + AfterGateUnlocked, "Fixed", "Ravida", 1, false)]
    [InlineData("three:hotmk-entry-point=donald+three:distillery-completed-graveyard=true", "Donald", "Raverav", 0, false)]
    [InlineData("three:hotmk-entry-point=zaveri+three:zaveri-played-glitch=true", "Zaveri", "Ravida", 0, false)]
    [InlineData("three:hotmk-entry-point=zaveri+three:zaveri-played-full=true", "Ending", "Ravida", 0, true)]
    [InlineData("three:hotmk-entry-point=zaveri+three:zaveri-played-full=true+" + AfterGateUnlocked, "Zaveri", "Ravida", 0, false)]
    public void EntryPointDeterminesPositionsAndLeader(string variables, string spots, string leader, int cameraHeight, bool isLocked)
    {
        Enter(variables);
        // The array is in walking order, so its index gives both the spot number and the character
        // to follow. Only the first two change places: with Raverav leading, she belongs at
        // Donald1 and Ravida at Donald2.
        string[] party = leader == "Ravida" ? ["Ravida", "Raverav", "Duvo", "Vodizuv"] : ["Raverav", "Ravida", "Duvo", "Vodizuv"];
        Assert.Equal(GetCharacter(leader), Marker.main.manager);
        Assert.Equal(GetCharacter(leader).node, Stage.FindTagged("Player"));
        Assert.Equal(isLocked, Marker.main.locked);
        for (int i = 0; i < party.Length; i++)
        {
            var spot = Stage.Find($"/Spots/{spots}{i + 1}");
            Assert.True(Vector3.Distance(spot.Position, GetCharacter(party[i]).node.Position) < 1.2f, $"{party[i]} is at {GetCharacter(party[i]).node.Position}");
            // Each character follows the one before.
            Assert.Equal(i == 0 ? null : GetCharacter(party[i - 1]).agent, GetCharacter(party[i]).follower.target);
        }
        Assert.Equal(cameraHeight == 1, HotmkCamera.main.atTop);
        Assert.Equal(cameraHeight == 1 ? "PseudoPlayer" : "Player", Actor.playerTag);
        // The location runs opposite to the height: 0 at the top and 1 at the bottom. Clamping
        // accepts a camera slightly beyond either end.
        Assert.Equal(1 - cameraHeight, Math.Clamp(HotmkCamera.main.normalizedLocation, 0, 1), 0.05f);
    }

    /// <summary>All companions keep up from the ring to the fire, and the camera comes down with them.</summary>
    [Fact]
    public void PartyFollowsPlayerDownstairs()
    {
        Enter();
        Assert.True(WaitFor(() => ScreenContent.FindText("The way down") != null, 5));
        Tap(ScreenContent.FindText("The way down").Value);
        // The height is checked too, because a short remaining distance alone could also be seen
        // while he is still upstairs.
        Assert.True(WaitFor(() => Marker.main.remainingDistance < 1 && GetCharacter("Ravida").node.Position.Y < -59, 40));
        // The companions walk in a chain behind him and need time to catch up after he has
        // arrived.
        Stage.Play(6);
        foreach (string name in new[] { "Raverav", "Duvo", "Vodizuv" })
            Assert.True(Vector3.Distance(GetCharacter(name).node.Position, GetCharacter("Ravida").node.Position) < 8, $"{name} is at {GetCharacter(name).node.Position}");
        Assert.Equal(210, Camera.Main.node.LocalPosition.Z, 0.5f);
        Assert.Equal("Player", Actor.playerTag);
        // Enter set no entry point here, so the walk down must have stored this one.
        Assert.True(GameStateManager.CheckCondition("hotmk-entry-point=donald"));
    }

    /// <summary>The locked gate blocks the path. The unlocked one opens for the player character, and closes behind him.</summary>
    [Fact]
    public void UnlockedGateOpensAndCloses()
    {
        Enter("three:hotmk-entry-point=donald");
        var gate = Stage.FindAll<HotmkGates>()[0];
        var path = new NavPath();
        // The two points lie on opposite sides of the gate, which makes the Z coordinate enough to
        // tell whether he has passed it.
        Vector3 near = new(19.2f, -60, -9.5f), far = new(18, -60, -28);
        GetCharacter("Ravida").SnapTo(near, Axis.Forward);
        Stage.Play(2);
        // A time of 1 means closed and 0 means open. The gate has noticed him and still stays
        // shut.
        Assert.True(gate.haveCharacter && gate.time > 0.99f);
        // FindPath also returns true for a path that ends early, so only IsComplete shows that the
        // gate blocks the way.
        Assert.True(Navigation.FindPath(near, far, path) && !path.IsComplete);

        EventManager.TriggerEvent("unlock-gate");
        Stage.Play(8);
        Assert.True(gate.time < 0.1f);
        Marker.main.Drop(far);
        Assert.True(WaitFor(() => GetCharacter("Ravida").node.Position.Z < -27, 30));
        // The camera now looks from the other side.
        Assert.True(HotmkCamera.main.orbitForward.Z < -0.9f);
        Stage.Play(14);
        Assert.True(gate.time > 0.9f);
        // The gate has closed again but is not locked, so the way back must open it a second time.
        Marker.main.Drop(near with { Z = 1 });
        Assert.True(WaitFor(() => GetCharacter("Ravida").node.Position.Z > 0, 30));
    }

    /// <summary>A portrait window shows less on both sides.</summary>
    [Fact]
    public void PlayerStaysVisibleInPortraitWindow()
    {
        // The size is set before the scene loads, so the camera starts with the narrow picture.
        Devices.Display.Resize(720, 1280);
        Enter("three:hotmk-entry-point=zaveri");
        float x = Camera.Main.WorldToViewport(GetCharacter("Ravida").node.Position).X;
        // The window gets its wide shape back before the assertion, so a failure here does not
        // leave later tests in portrait.
        Devices.Display.Resize(1280, 720);
        Assert.InRange(x, 0.1f, 0.9f);
    }
}
