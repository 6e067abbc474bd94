/*
 * Checks the descent of the silo camera, the barge that leans under its passenger, and the tilt of
 * a stalk. The camera test plays the real scene and counts events, while the other two assemble a
 * few nodes by hand, so that the expected angles can be calculated.
 */
using Clv;

namespace Tests.Locations;

public class SiloTests : PlayerStage
{
    [Fact]
    public void CameraStopsForConversationUntilAscend()
    {
        EnterScene("Silo");
        BlockingManager.main.Interrupt();
        var camera = Stage.FindAll<SiloCamera>().Single();
        int conversationStarts = 0, cuts = 0;
        EventManager.AddEventListener("start-silo-dialog", () => conversationStarts++);
        EventManager.AddEventListener("cut-to-black", () => cuts++);
        Stage.Play(5);
        Assert.InRange(camera.depth, camera.startDistance + 1, camera.dialogDistance - 1);
        Assert.Equal(0, conversationStarts);
        Stage.Play(20);
        // The depth is compared exactly, so the camera must stop precisely at the distance for the
        // conversation and wait there until Ascend is called.
        Assert.Equal((camera.dialogDistance, 1, 0), (camera.depth, conversationStarts, cuts));
        camera.Ascend();
        Stage.Play(60);
        Assert.Equal((camera.endDistance, 1, 1), (camera.depth, conversationStarts, cuts));
    }

    [Fact]
    public void BargeTiltsTowardsPassenger()
    {
        var barge = new Node("Barge");
        Node wobble = new("Wobble", barge), level = new("Level", wobble), guest = new("Guest");
        guest.Position = new Vector3(4, 0, 0);
        var visitor = (SiloBargeVisitor)guest.Add(new SiloBargeVisitor());
        barge.Add(new SiloBarge { rootTransform = barge, wobbleTransform = wobble, wobbleInverseTransform = level, platformExtent = 4, tiltAmplitude = 6 });
        Stage.Step();
        // The guest stands at the full extent of 4, which gives the full tilt of 6 degrees: 4 *
        // sin 6° is about 0.42 below level.
        Assert.Equal(-4 * MathF.Sin(6 * Rotations.ToRadians), wobble.PointToWorld(guest.Position).Y, 0.02f);
        // The inner node cancels the tilt of its parent, so whatever hangs under it stays upright.
        Assert.Equal(1, level.Up.Y, 0.0001f);
        visitor.LeavePlatform();
        Stage.Play(3);
        Assert.Equal(0, wobble.PointToWorld(guest.Position).Y, 0.001f);
    }

    [Fact]
    public void TiltDoesNotAccumulateAcrossFrames()
    {
        var ear = new Node("Ear") { Position = new Vector3(3.5f, 0, 0) };
        var stalk = new Node("Stalk", ear);
        ear.Add(new SiloTilt { root = stalk });
        Stage.Play(1);
        // After a second of frames the angle is still 15 degrees. Adding the tilt to the previous
        // rotation each time would have carried it far beyond.
        Assert.Equal(MathF.Sin(15 * Rotations.ToRadians), stalk.Up.X, 0.001f);
    }
}
