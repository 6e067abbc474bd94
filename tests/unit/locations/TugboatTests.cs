/*
 * Checks the tugboat scene: the line on deck that the camera follows, the hull that opens over the
 * cabin, the mammoth, the cat, the sounds, and the way from deck to cabin. A test enters the scene
 * with story variables, changes a game variable, raises an event or moves the marker, lets time
 * pass with Stage.Step, Stage.Play or WaitFor, and then reads the state of the scene's objects.
 * Order matters: EnterScene comes first, because the rig, staging, mammoth and cat are reached
 * through static main references.
 */
using Clv;

namespace Tests.Locations;

public class TugboatTests : PlayerStage
{
    /// <summary>
    /// Story variables as name=value pairs joined by "+". Tests that depend on another vignette
    /// write out their own string, since the cat, for one, is not recorded in the Grove.
    /// </summary>
    const string Aboard = "four:tugboat-woke=true+four:tugboat-vignette=Grove";

    /// <summary>
    /// Read anew at each use, so it follows whatever main refers to after EnterScene.
    /// </summary>
    static TugboatCameraRig Rig => TugboatCameraRig.main;
    static TugboatStaging Staging => TugboatStaging.main;

    /// <summary>
    /// The variable is set before the event, so that a listener reading it on the event finds the
    /// new side.
    /// </summary>
    static void SetSide(string side)
    {
        GameStateManager.SetGameVar("temp:tugboat-side", side);
        EventManager.TriggerEvent("tugboat-side-changed");
    }

    /// <summary>
    /// With "any", a point beside the hull goes to the nearer side, x = 2.1 or -2.1, and keeps its
    /// z. The ends fit a half ellipse around z = 4 with half axes 2.1 and 3: seen from there, (3,
    /// 7) is (3, 3), so 45 degrees, which gives x = 0.7071 * 2.1 = 1.4849 and z = 4 + 0.7071 * 3 =
    /// 6.1213. A named side fixes x whatever the point's own x, and port leaves even z = 20 alone.
    /// The height stays 5 throughout.
    /// </summary>
    [Theory]
    [InlineData("any", 0.4f, -2, 2.1f, -2)]
    [InlineData("any", -9, 3.9f, -2.1f, 3.9f)]
    [InlineData("any", 0, 20, 0, 7)]
    [InlineData("any", 0, -20, 0, -7)]
    [InlineData("any", 3, 7, 1.4849f, 6.1213f)]
    [InlineData("port", 3, 20, -2.1f, 20)]
    [InlineData("starboard", -3, 0, 2.1f, 0)]
    [InlineData("astern", -3, 0, -2.1f, 0)]
    public void PointsAreClampedToDeckLine(string side, float x, float z, float expectedX, float expectedZ)
    {
        EnterScene("Tugboat", Aboard);
        SetSide(side);
        var clamped = Rig.Clamp(new Vector3(x, 5, z));
        Assert.Equal(new Vector3(expectedX, 5, expectedZ), clamped, (a, b) => Vector3.Distance(a, b) < 0.001f);
    }

    /// <summary>The player character may have crossed the boat through the cabin, and walk on while the camera is still on its way round.</summary>
    [Theory]
    [InlineData(1.6f, 1.6f)]
    [InlineData(2, 0)]
    [InlineData(-3, 1)]
    [InlineData(-6, -2)]
    [InlineData(5, 3)]
    public void CameraReachesPlayerOnOtherSide(float initialZ, float finalZ)
    {
        EnterScene("Tugboat", Aboard);
        // A bare node takes the player's place, so that the test alone decides where it stands.
        Rig.player = new Node("Somebody");
        Rig.player.Position = new Vector3(-2.1f, 1.2f, initialZ);
        Rig.Snap();
        Rig.player.Position = new Vector3(2.1f, 1.2f, finalZ);
        // Lets the rig take in the jump to the other side. Without it both nodes could still lie
        // together from the snap, and the wait would succeed at once.
        Stage.Step();
        Assert.True(WaitFor(() => Vector3.Distance(Rig.playerDamped.LocalPosition, Rig.playerClamped.LocalPosition) < 0.3f, 10));
    }

    /// <summary>The water and the mist change faster than the hull opens, and only change back when it is almost closed. Objects below deck are only active while the hull is open.</summary>
    [Fact]
    public void HullOpensOnEntryAndClosesOnExit()
    {
        EnterScene("Tugboat", Aboard);
        var below = Stage.Find("Tugboat").Find("Below");
        var events = new List<string>();
        // Registered before the first change, so that the list holds both events in the order they
        // come.
        foreach (string name in new[] { "tugboat-peeled", "tugboat-unpeeled" }) EventManager.AddEventListener(name, () => events.Add(name));

        GameStateManager.SetGameVar("temp:tugboat-inside", true);
        Stage.Play(1.5f);
        Assert.True(below.IsActive);
        // Early in the opening the blend has to be more than twice as far as the peel: at a peel
        // of 0.2 it must exceed 0.4.
        Assert.True(Staging.blend > 2 * Staging.peel, $"blend {Staging.blend}, peel {Staging.peel}");
        Stage.Play(12);
        Assert.Equal((1, 1), (Staging.blend, Staging.peel));

        GameStateManager.SetGameVar("temp:tugboat-inside", false);
        // On the way back the blend is still exactly 1 when the peel has fallen below 0.3, yet has
        // left 1 by the time the peel reaches 0. It therefore starts to fall between these two
        // moments.
        Assert.True(WaitFor(() => Staging.peel < 0.3f, 10));
        Assert.Equal(1, Staging.blend);
        Assert.True(WaitFor(() => Staging.peel == 0, 10));
        Assert.True(Staging.blend < 1);
        // The objects below may need one more step after the peel reaches 0 before they are
        // switched off.
        Stage.Step();
        Assert.False(below.IsActive);
        Assert.Equal(["tugboat-peeled", "tugboat-unpeeled"], events);
    }

    /// <summary>The mammoth turns her head fully to both sides, wherever she was looking before, and even during a trunk gesture.</summary>
    [Theory]
    [InlineData(-1.9f, false)]
    [InlineData(1.9f, false)]
    [InlineData(-1.9f, true)]
    public void MammothTurnsHeadToBothSidesWhileRecorded(float x, bool isGesturing)
    {
        EnterScene("Tugboat", Aboard);
        Marker.main.Warp(new Vector3(x, -58.8f, 0));
        Stage.Play(70);
        var mammoth = TugboatMammoth.main;
        // The result is not checked here. The assertion on trunkGestureActive below fails if a
        // gesture is still going on in the cases without one.
        WaitFor(() => !mammoth.turning && !mammoth.trunkGestureActive, 60);
        // No time passes in the other case: she might start a gesture by herself.
        if (isGesturing)
        {
            mammoth.DoTrunkGesture("1");
            Stage.Play(0.5f);
        }
        Assert.Equal(isGesturing, mammoth.trunkGestureActive);

        // The extremes start at the wrong ends, so that the first sample replaces them.
        float min = 1, max = 0;
        EventManager.TriggerEvent("start-mammoth-recording");
        // The condition returns false each time, so the wait lasts its full 150 seconds and serves
        // to sample the pivot throughout the recording.
        WaitFor(() =>
        {
            (min, max) = (MathF.Min(min, mammoth.pivot.NormalizedTime), MathF.Max(max, mammoth.pivot.NormalizedTime));
            return false;
        }, 150);
        Assert.True(min < 0.1f && max > 0.9f, $"only from {min} to {max}");
        EventManager.TriggerEvent("end-mammoth-recording");
        Assert.False(mammoth.manual);
    }

    [Theory]
    [InlineData("Opening", "", true)]
    [InlineData("Opening", "+four:tugboat-duvo-recorded-cat=true", false)]
    [InlineData("Grove", "", false)]
    public void CatPlaysEveryMeowBeforeRepeating(string vignette, string extraVariables, bool isRecorded)
    {
        EnterScene("Tugboat", $"four:tugboat-woke=true+four:tugboat-vignette={vignette}{extraVariables}");
        // The hull stays closed in this test, so the cat's surroundings are activated by hand and
        // given a step before the event.
        Stage.Find("Tugboat").Find("Below").IsActive = true;
        Stage.Step();
        EventManager.TriggerEvent("start-recording");
        Assert.Equal(isRecorded, TugboatCat.main.duvoIsRecordingCat);
        for (int round = 0; round < 3; round++)
        {
            // Six meows must give six names. One repeat within a round would leave only five in
            // the set, and the later rounds show that the rule still holds once all clips have
            // been used.
            var playedClips = new HashSet<string>();
            for (int i = 0; i < 6; i++)
            {
                TugboatCat.main.Meow();
                playedClips.Add(AudioEventManager.main.playingClips.FindLast(clip => clip.name.StartsWith(isRecorded ? "meow-tape-" : "meow-live-") && clip.IsPlaying).name);
                Stage.Play(2);
            }
            Assert.Equal(6, playedClips.Count);
        }
    }

    [Fact]
    public void OnlyCabinSoundsPlayNearCat()
    {
        EnterScene("Tugboat", Aboard);
        Stage.Play(3);
        // The engine has to be heard first, or its silence at the end would prove nothing.
        Assert.True(AudioEventManager.main.ClipIsPlaying("engine"));
        GameStateManager.SetGameVar("temp:tugboat-inside", true);
        EventManager.TriggerEvent("tugboat-enter");
        Stage.Play(10);
        Marker.main.Warp(new Vector3(0.75f, -60.75f, 3.85f));
        Stage.Play(3);
        Assert.True(AudioEventManager.main.ClipIsPlaying("tugboat-interior"));
        Assert.False(AudioEventManager.main.ClipIsPlaying("engine"));
    }

    /// <summary>While the marker is locked for a recording, the player character may use the navigation area of the doors. An earlier click must not lead through the closed door.</summary>
    [Theory]
    [InlineData("Record", "Duvo at the stern")]
    [InlineData("RecordWooly", "Duvo by Wooly")]
    public void PlayerStaysOnDeckDuringRecording(string script, string position)
    {
        EnterScene("Tugboat", "four:tugboat-woke=true+four:tugboat-vignette=Opening");
        Stage.Play(2);
        Marker.main.Warp(new Vector3(2, -58.8f, -1));
        Stage.Play(1);
        // Click on a position in the cabin.
        var below = Stage.Find("Tugboat").Find("Places/Duvo below").Position - Axis.Up * 60;
        Marker.main.Drop(below);
        // Long enough for the click to take effect, so that the script starts with a destination
        // in the cabin still pending.
        Stage.Play(0.3f);
        BlockingManager.main.QueueScript(BlockingManager.ApplyMacros(Resources.Find<TextAsset>(script).Text, new Dictionary<string, string> { ["talk"] = "TapeRiver", ["place"] = position }));
        Stage.Play(8);
        // The deck is at about -58.8, the cabin at about -60.75 as in the test of the cabin
        // sounds. A player who had gone below would be under -60.
        Assert.InRange(Marker.main.followerPosition.Y, -60, -58);
    }

    [Fact]
    public void UnknownVignetteFallsBackToOpening()
    {
        EnterScene("Tugboat", "four:tugboat-woke=true+four:tugboat-vignette=Yesterday");
        Assert.Equal("Opening", TugboatVignettes.main.vignette.name);
        Assert.Contains("tugboat vignette not found: Yesterday", errors);
        // This message was expected, so it is taken off the list once checked.
        errors.Clear();
    }
}
