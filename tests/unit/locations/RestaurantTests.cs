/*
 * Checks the Restaurant scene: the generated dish, the altitude of the camera, paths and stick
 * control on the stairs, the swaying building, the claw game, Sam's walk and the diving bell.
 * Tests enter the scene with the Arrived condition, except where the first arrival itself is
 * examined. What happens is driven through story variables, events and direct calls, and WaitFor
 * bounds the steps whose duration is not fixed. The gamepad is shared static state, so the test
 * that sets it also clears it.
 */
using Clv;

namespace Tests.Locations;

public class RestaurantTests : PlayerStage
{
    const string Arrived = "four:restaurant-arrived=true";

    static string GetText(string variable) => GameStateManager.GetGameVar(variable).stringValue;
    /// <summary>
    /// Looks the crane up at each access, so it belongs to the scene that is loaded at that moment.
    /// </summary>
    static RestaurantClawGame Crane => Stage.FindFirst<RestaurantClawGame>();

    /// <summary>Each variable affects only its own properties of the dish.</summary>
    [Theory]
    [InlineData(0, 0, 0, 0, "Fish Gold Small mopey sandpapery butter")]
    [InlineData(1, 0, 0, 0, "Eel Gold Small mopey sandpapery butter")]
    [InlineData(50, 100, 33, 0, "Squid Grey Small mopey sandpapery butter")]
    [InlineData(0, 2, 34, 2, "Fish Blue Medium lonely sandpapery friend")]
    [InlineData(0, 2, 66, 3, "Fish Blue Medium thoughtful cold friend")]
    [InlineData(0, 2, 67, 4, "Fish Blue Large lonely slippery friend")]
    public void CatchDependsOnSimulationVariables(int realism, int romance, int mold, int deaths, string dish)
    {
        // The size shows the limits exactly: mold 33 is still Small, 34 and 66 are Medium, and 67
        // is Large.
        EnterScene("Restaurant", $"{Arrived}+three:zaveri-resources-realism={realism}+three:zaveri-resources-romance={romance}+three:zaveri-resources-mold={mold}+three:zaveri-death-count={deaths}");
        // The order of these words has to match the order in the expected text, because species
        // and size are picked from it by index below.
        Assert.Equal(dish, string.Join(' ', ((string[])["species", "color", "size", "emotion", "feel", "smell"]).Select(w => GetText("restaurant-catch-" + w))));
        var shown = Assert.Single(Stage.FindAll<RestaurantCatch>());
        Assert.Equal(dish.Split(' ')[0], shown.species.ToString());
        // The third word is the size, which is also the key of the scale that the shown dish must
        // have.
        Assert.Equal(shown.sizeLookup[dish.Split(' ')[2]].scale, shown.node.LocalScale);
    }

    /// <summary>Every floor is connected by a path, and the camera rises with the player character.</summary>
    [Theory]
    [InlineData(3.7f, 1, -0.1f, 1, 1)]
    [InlineData(0, 2.5f, 1.1f, 2, 3.5f)]
    [InlineData(-3.2f, 7, 0.5f, 6, 8)]
    [InlineData(1.2f, 10, 0, 10, 10)]
    public void CameraRisesWithPlayerCharacter(float x, float y, float z, float minAltitude, float maxAltitude)
    {
        EnterScene("Restaurant", Arrived);
        Marker.main.Warp(new Vector3(x, y, z));
        // On the floors at heights 1 and 10 both limits are the same, so the altitude must be
        // exact. On the stairs a range is enough: a player at height 2.5 may give 2 to 3.5.
        Assert.InRange(RestaurantCamera.main.GetPlayerAltitude(), minAltitude, maxAltitude);
        foreach (string location in (string[])["Stage", "Upstairs", "Balcony"])
        {
            var path = new NavPath();
            // A path that is found but stops short of its destination counts as a failure too. The
            // corners in the message show how far it got.
            Assert.True(Navigation.FindPath(Marker.main.followerPosition, Stage.Find("/Places/" + location).Position, path) && path.IsComplete, location + ": " + string.Join(" ", path.Corners));
        }
    }

    /// <summary>Up on the stick leads up the stairs, in whichever direction they run.</summary>
    [Fact]
    public void StickFollowsStairsUpAndDown()
    {
        EnterScene("Restaurant", Arrived);
        Stage.Play(15);
        Devices.Gamepad = new GamepadState();
        // Holds the stick for twelve seconds, long enough for a whole flight of stairs, then
        // releases it and lets the character come to rest before the height is read.
        void Push(float stickY)
        {
            Devices.Gamepad.LeftStick = new Vector2(0, stickY);
            Stage.Play(12);
            Devices.Gamepad.LeftStick = default;
            Stage.Play(0.5f);
        }
        Marker.main.Warp(new Vector3(-3.1f, 1, 1.1f));
        Push(1);
        Assert.Equal(10, Marker.main.followerPosition.Y, 0.1f);
        // Starts close to the top, at height 9, so that the way down is covered from the other
        // end.
        Marker.main.Warp(new Vector3(1, 9, 1.1f));
        Push(-1);
        Assert.Equal(1, Marker.main.followerPosition.Y, 0.1f);
        Devices.Gamepad = null;
    }

    [Fact]
    public void SwayedPositionConvertsBackToRestPosition()
    {
        // A fixed seed makes the random sway, and so the result, repeatable.
        SharedRandom.Seed(1);
        EnterScene("Restaurant", Arrived);
        var sway = RestaurantSway.main;
        (sway.bendAmplitude, sway.twistAmplitude) = (0.2f, 20);
        Stage.Play(2);
        foreach (var point in (Vector3[])[new(0, 10, 0), new(-5, 11, 2), new(3, 4, -1)])
        {
            sway.TransformAt(point, out var swayedPosition, out _);
            // Converting there and back may lose at most 0.01 units. The points lie at different
            // heights and on both sides of the centre, as bending and twisting move them
            // differently.
            Assert.True(Vector3.Distance(point, sway.ToRestPosition(swayedPosition)) < 0.01f, $"{point} sways to {swayedPosition}, which converts back to {sway.ToRestPosition(swayedPosition)}");
        }
    }

    /// <summary>Above the prize the claw lets go of it without full strength; in any other cell it always loses.</summary>
    [Theory]
    [InlineData(3, 2, false, "claw-game-lost")]
    [InlineData(2, 2, true, "claw-game-lost")]
    [InlineData(3, 2, true, "claw-game-won")]
    public void ClawWinsOnlyWithFullStrengthAbovePrize(int x, int y, bool hasFullStrength, string expectedEvent)
    {
        EnterScene("Restaurant", Arrived);
        // The game needs a moment to place the prize in column 3 and the claw in column 1. Moving
        // it earlier could be undone by that setup.
        Assert.True(WaitFor(() => GetText("temp:prize-x") == "3" && Crane.x == 1, 5));
        var ends = new List<string>();
        foreach (string name in (string[])["claw-game-lost", "claw-game-won"]) EventManager.AddEventListener(name, () => ends.Add(name));
        Crane.SetX($"{x}");
        Crane.SetY($"{y}");
        Crane.Grab();
        // A grab requested while the carriage is on its way is ignored, not postponed, so Grab is
        // called again once canGrab is true.
        Assert.False(Crane.grabbing, "The claw grabs while its carriage moves");
        GameStateManager.SetGameVar("temp:claw-x", x);
        GameStateManager.SetGameVar("temp:claw-y", y);
        GameStateManager.SetGameVar("claw-full-strength", hasFullStrength);
        Assert.True(WaitFor(() => Crane.canGrab, 10));

        Crane.Grab();
        // A column that is no number, sent in the middle of a grab, must neither throw nor change
        // the outcome.
        Crane.SetX("nowhere");
        Assert.True(WaitFor(() => ends.Count > 0, 30));
        // Compares the whole list, so a second event, or the opposite one, fails as well.
        Assert.Equal([expectedEvent], ends);
        Assert.Equal(expectedEvent == "claw-game-won", GameStateManager.CheckCondition("restaurant-won-claw-game"));
        // After a loss the crane returns to Move and can be used again, while a win ends the game.
        Assert.Equal(expectedEvent == "claw-game-won" ? RestaurantClawGame.State.Done : RestaurantClawGame.State.Move, Crane.state);
    }

    /// <summary>Sam stops at every second pause of the conversation, and walks on after the next one.</summary>
    [Fact]
    public void SamStopsAtEverySecondConversationPause()
    {
        EnterScene("Restaurant", Arrived);
        Stage.Play(3);
        var sam = RestaurantSam.main;
        sam.manager.SnapTo(Stage.Find("/Places/At the table"));
        Stage.Step();
        sam.StartReturning();
        BlockingManager.main.Queue("SamWalks Exec SamResumeWalking");
        Stage.Play(0.5f);
        var wasMoving = new List<bool>();
        for (int i = 0; i < 3; i++)
        {
            EventManager.TriggerEvent("dialog-waiting-for-player");
            Stage.Play(0.1f);
            // Read while the pause is still open, before the event that ends it.
            wasMoving.Add(sam.manager.isMoving);
            EventManager.TriggerEvent("dialog-done-waiting-for-player");
            Stage.Play(0.1f);
        }
        // He walks through the first pause, stops at the second and still stands during the third.
        // Only the end of the third sets him moving, which the last assertion checks.
        Assert.Equal([true, false, false], wasMoving);
        Assert.True(sam.manager.isMoving);
    }

    [Fact]
    public void DivingBellRisesSlowlyOnlyOnFirstVisit()
    {
        EnterScene("Restaurant");
        var bell = Stage.FindFirst<RestaurantDivingBell>();
        Stage.Play(3);
        // Without the Arrived condition the bell is still under way after three seconds. On the
        // later visit it is at its end position after half a second.
        Assert.InRange(bell.bellPosition, 0.1f, 0.9f);
        Assert.True(WaitFor(() => bell.bellPosition == 1, 15));
        Assert.InRange(bell.bell.Position.Y, 0.8f, 1.2f);
        EnterScene("Restaurant", Arrived);
        Stage.Play(0.5f);
        // The bell is looked up again, since the variable above still refers to the one from the
        // previous scene.
        Assert.Equal(1, Stage.FindFirst<RestaurantDivingBell>().bellPosition);
    }
}
