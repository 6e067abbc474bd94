/*
 * Checks the Storage scene: the lights that go out row by row, Raverav's trip to the records,
 * Ravida's collapse and the cap she gets back. The tests raise the same kind of events and
 * variables that the story uses, then read sound volumes, positions, locks and meshes. Several
 * checks depend on exact timing, and the order of raising an event and changing its variable is
 * part of the scenario. The collapse test also follows the player into the next scene.
 */
using Clv;

namespace Tests.Locations;

public class StorageTests : PlayerStage
{
    static CharacterManager Raverav => Stage.Find("Raverav").Get<CharacterManager>();
    static void RaiseEvent(string name) => EventManager.TriggerEvent(name);

    /// <summary>Each click is louder than the last, up to the maximum, and the vibration, which is measured here, grows with it.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(7, 1.8f)]
    [InlineData(12, 3.3f)]
    [InlineData(0, 0)]
    public void LightsGoOutOneByOneWithStrongerVibration(int rows, float seconds)
    {
        EnterScene("Storage");
        Devices.Gamepad = new GamepadState();
        var lighting = Stage.FindAll<StorageLighting>()[0];
        // Replaces the rows of the scene by the wanted number: 3 gives offsets of 0.1, 0.2 and
        // 0.3, and 0 gives none.
        lighting.offsets = [.. Enumerable.Range(1, rows).Select(row => row / 10f)];
        var screen = Stage.Find("Chapel/Screen");
        int clicks = 0;
        // Stays negative if the event is never raised, which then fails the comparison of times.
        float darkTime = -1;
        double startTime = Clock.Time;
        // The leading zero gives the first click something to be compared with, and keeps the list
        // from being empty when there are no rows.
        List<float> rumbleStrengths = [0];
        EventManager.AddEventListener("switch-off-single-light", () => clicks++);
        EventManager.AddEventListener("lights-off", () => darkTime = Clock.Since(startTime));
        // With no rows the loop below does not run, so the final event has to be raised within
        // this call.
        lighting.LightsOff();
        for (int row = 0; row < rows; row++)
        {
            float maxStrength = 0;
            // The first row goes out at once and each further one 0.3 seconds later, so 7 rows
            // take 6 * 0.3 = 1.8 seconds. These 18 frames cover one such interval, and each
            // maximum belongs to one click.
            for (int frame = 0; frame < 18; frame++)
            {
                Stage.Step();
                maxStrength = MathF.Max(maxStrength, Devices.Gamepad.LowMotor);
            }
            rumbleStrengths.Add(maxStrength);
        }
        Assert.Equal(rows, clicks);
        Assert.Equal(seconds, darkTime, 0.15f);
        // Pairs each strength with the next one. Equal neighbours are allowed, because the
        // strength stays the same once the maximum is reached.
        Assert.True(rumbleStrengths.Zip(rumbleStrengths.Skip(1)).All(pair => pair.Second >= pair.First) && rumbleStrengths[^1] <= 1, string.Join(" ", rumbleStrengths));
        // Seven rows leave the screen visible, twelve hide it.
        Assert.Equal(rows < 8, screen.IsActiveInScene);
        lighting.LightsOn();
        Assert.True(screen.IsActiveInScene);
    }

    /// <summary>Raverav is still on her way, or has arrived. Only then the organ plays, and the hum is silent.</summary>
    [Theory]
    [InlineData(4, false)]
    [InlineData(40, true)]
    public void RaveravReturnsWhenCalled(float seconds, bool hasArrived)
    {
        EnterScene("Storage");
        Stage.Play(1);
        var ravida = Stage.Find("Ravida");
        GameStateManager.SetGameVar("temp:raverav-away", true);
        RaiseEvent("raverav-go-to-records");
        Stage.Play(seconds);
        var audio = Stage.FindAll<StorageAudio>()[0];
        Assert.Equal(hasArrived, audio.organPlayer.player.source.IsPlaying);
        Assert.Equal(hasArrived, audio.humPlayer.Volume < 0.001f);
        RaiseEvent("raverav-come-back");
        GameStateManager.SetGameVar("temp:raverav-away", false);
        Stage.Step();
        Assert.Equal(default, Raverav.agent.velocity);
        // One frame after the call she already stands at the return position without any velocity,
        // whether she was still walking or had arrived. She is moved there and does not walk the
        // distance.
        Assert.Equal(0, Vector3.Distance(Stage.Find("Positions/Return").Position, Raverav.node.Position), 0.1f);
        RaiseEvent("janitor-conversation-end");
        Stage.Play(25);
        Assert.True(Vector3.Distance(ravida.Position, Raverav.node.Position) < 3, $"Raverav is at {Raverav.node.Position}");
        Assert.Equal(0.05f, audio.humPlayer.Volume, 0.001f);
        // The organ may either have stopped or still run inaudibly.
        Assert.False(audio.organPlayer.player.Volume > 0.01f && audio.organPlayer.player.source.IsPlaying);
    }

    /// <summary>The conversation starts after twelve seconds, which do not count while a menu is open. The next scene has normal controls again.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void CollapseLeadsBackToUnderworld(float pause)
    {
        EnterScene("Storage");
        Stage.Play(1);
        RaiseEvent("ravida-collapses");
        Stage.Play(6);
        Assert.True(InputManager.main.locked && Actor.suppressAll && Marker.main.locked);
        if (pause > 0)
        {
            Clv.UI.Layer.Increment(Clv.UI.Layer.MainMenu);
            // Twenty seconds would be more than the whole delay, so a timer that ran on under the
            // menu would start the conversation here.
            Stage.Play(pause);
            Assert.False(DialogManager.main.dialogRunning);
            Clv.UI.Layer.Decrement(Clv.UI.Layer.MainMenu);
        }
        // Brings the time outside the menu to 11.5 seconds, just short of the start.
        Stage.Play(5.5f);
        Assert.False(DialogManager.main.dialogRunning);
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 2));
        Assert.False(InputManager.main.locked);
        FinishConversation();
        Assert.True(WaitFor(() => Stage.SceneName == "Underworld", 10));
        Assert.Equal("Underworld", GameStateManager.GetGameVar("two:current-scene-name").stringValue);
        Assert.True(GameStateManager.CheckCondition("two:storage-ravida-collapsed"));
        Stage.Play(1);
        // The suppression of actors and the pointer mask are static and would otherwise carry over
        // into the new scene.
        Assert.True(!Actor.suppressAll && !InputManager.main.locked && Pointer.mask == Pointer.Scene);
    }

    [Fact]
    public void RavidaWearsReturnedCapInLaterScenes()
    {
        EnterScene("Storage", "ravida-limp");
        ExpectMesh("RavidaWithoutCap");
        BlockingManager.main.QueueScript("Cap Message Ravida PutOnCap");
        Stage.Play(0.1f);
        ExpectMesh("Ravida");
        // Switching on the limp must not bring back the mesh without the cap.
        EventManager.TriggerEvent("ravida-limp-on");
        ExpectMesh("Ravida");
        EnterScene("BarberShop", "ravida-limp+two:storage-cap=taken");
        ExpectMesh("Ravida");

        // The meshes are told apart by the number of indices in their first part, which works only
        // as long as the two versions differ in it.
        static void ExpectMesh(string name) => Assert.Equal(CountIndices(Resources.Find<Mesh>(name)), CountIndices(Stage.Find("Ravida").GetInChildren<SkinnedMesh>().mesh));
        static int CountIndices(Mesh body) => body.Parts[0].Indices.Count;
    }
}
