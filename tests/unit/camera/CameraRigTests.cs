/*
 * Tests how a camera rig mixes weighted views into one camera position, and how blends, triggers
 * and a following actor change that over time. The constructor makes the main camera with its
 * driver, and CreateViews builds a rig from short text descriptions and hands it to the driver. As
 * the views differ only in their x position, the camera's x after a step shows which weights were
 * used. The tests of CameraActor do without a rig and place a walker and a follower themselves.
 */
using Clv;

namespace Tests.Rendering;

public class CameraRigTests : TestStage
{
    readonly Camera camera;
    CameraRig rig;

    public CameraRigTests()
    {
        camera = new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
        camera.node.Add<CameraDriver>();
    }

    /// <summary>Creates views, each written as "name layer weight x" and looking forwards from its position.</summary>
    void CreateViews(params string[] views)
    {
        Stage.Build(() =>
        {
            var top = new Node("Rig");
            foreach (string view in views)
            {
                var words = view.Split(' ');
                var viewNode = new Node(words[0], top) { LocalPosition = new Vector3(Maths.ToFloat(words[3]), 0, 0) };
                var lookTarget = new Node("Goal", viewNode) { LocalPosition = new Vector3(0, 0, 10) };
                viewNode.Add(new CameraControl { layer = int.Parse(words[1]), weight = Maths.ToFloat(words[2]), lookAt = lookTarget });
            }
            // The rig is added last, when the views are already its children.
            rig = top.Add<CameraRig>();
        });
        camera.Get<CameraDriver>().rig = rig;
    }

    // Higher layers are weighted first. Lower layers share the remaining weight.
    [Theory]
    [InlineData(7, "a 1 0.7 10", "b 0 1 0")]
    [InlineData(15, "a 1 1 10", "b 1 1 20", "c 0 1 0")]
    [InlineData(5, "a 1 0 10", "b 0 1 5")]
    [InlineData(2, "a 0 0.2 10", "b 0 0.8 0")]
    [InlineData(6, "a 2 0.5 10", "b 1 0.5 4", "c 0 1 0")]
    public void LowerLayersGetRemainingWeight(float x, params string[] views)
    {
        // In the first case a takes 0.7 and leaves 0.3 for b, so x is 0.7 * 10 = 7. In the second,
        // a and b share their layer equally, which gives 15 and leaves nothing for c. In the last,
        // a takes half, b takes half of the remaining half, and x is 5 + 0.25 * 4 = 6.
        CreateViews(views);
        Stage.Step();
        Assert.Equal(x, camera.node.Position.X, 4);
    }

    [Fact]
    public void InterruptedBlendReversesWithoutJump()
    {
        CreateViews("a 1 0 10", "b 0 1 0");
        rig.Blend("a", 1, 1);
        float previousX = 0, maxStep = 0;
        for (int i = 0; i < 30; i++)
        {
            Stage.Step();
            maxStep = MathF.Max(maxStep, MathF.Abs(camera.node.Position.X - previousX));
            previousX = camera.node.Position.X;
        }
        // The blend is turned round before it is complete. The camera has to continue from where
        // it is, so the next frame may move it back by 0.1 at most.
        rig.Blend("a", 0, 0.5f);
        Stage.Step();
        Assert.InRange(camera.node.Position.X, previousX - 0.1f, previousX);
        Stage.Play(0.6f);
        Assert.Equal(0, camera.node.Position.X);
        // In metres per frame: the maximum speed is 1.5 times that of a linear movement.
        Assert.InRange(maxStep, 0.2f, 0.27f);
    }

    [Theory]
    [InlineData(1280, 720, 10)]
    [InlineData(720, 1280, 20)]
    public void CameraTriggerBlendsItsViewInAndOut(int width, int height, float x)
    {
        Devices.Display.Resize(width, height);
        // Both views of the trigger start without weight, so b keeps the camera at 0 until the
        // player is inside.
        CreateViews("wide 1 0 10", "narrow 1 0 20", "b 0 1 0");
        var triggerNode = new Node("Place");
        triggerNode.Add(new BoxCollider { trigger = true });
        triggerNode.Add(new CameraTrigger { control = rig.Find("wide").Get<CameraControl>(), portraitControl = rig.Find("narrow").Get<CameraControl>(), blendTime = 0.1f });
        var player = new Node("Player") { tag = "Player" };
        // Player and trigger are both at the origin, so the player starts inside. Moving it 50
        // metres away below makes it leave.
        player.Add<BoxCollider>();
        player.Add<RigidBody>();
        // Longer than the blend time of 0.1 seconds, so the view has its full weight when x is
        // checked.
        Stage.Play(0.3f);
        Assert.Equal(x, camera.node.Position.X, 4);
        player.Position = new Vector3(0, 0, 50);
        Stage.Play(0.3f);
        Assert.Equal(0, camera.node.Position.X, 4);
    }

    [Fact]
    public void AutomaticBlendTimeGrowsWithFieldOfViewChange()
    {
        CreateViews("a 1 0 0", "b 0 1 0");
        rig.controls["a"].fieldOfView = rig.controls["b"].fieldOfView + 0.5f;
        Stage.Step();
        // Without a given time, Blend chooses one and returns it. Both views are in the same
        // place, so the field of view is the only difference, and 0.5 more of it gives 2.5
        // seconds.
        Assert.Equal(2.5f, rig.Blend("a", 1), 3);
    }

    [Fact]
    public void CameraActorStartsFromItsInitialPosition()
    {
        Node follower = null;
        Stage.Build(() =>
        {
            var body = new Node("Walker") { LocalPosition = new Vector3(40, 0, 20) }.Add<BoxCollider>();
            follower = new Node("Follower") { LocalPosition = new Vector3(30, 0, 20) };
            follower.Add<Cascade>();
            follower.Add(new CameraActor { followerCollider = body, targetCollider = body, startAtInitialTransform = true });
        });
        Stage.Play(0.5f);
        // The follower has to set out from its own x of 30 towards the walker at 40. A value near
        // 40 would mean that it had jumped there.
        Assert.InRange(follower.Position.X, 30.1f, 33);
    }

    [Fact]
    public void CameraActorMovesOnlyWhenCharacterLeavesCentre()
    {
        CameraActor actor = null;
        Node walker = null;
        Stage.Build(() =>
        {
            walker = new Node("Walker") { LocalPosition = new Vector3(0, 0, 20) };
            var body = walker.Add<BoxCollider>();
            var follower = new Node("Follower");
            follower.Add<Cascade>();
            actor = (CameraActor)follower.Add(new CameraActor { followerCollider = body, targetCollider = body, extents = new Vector2(0.3f) });
        });
        Stage.Step();
        // The camera now moves with the actor, so the walker comes back towards the centre of the
        // picture as the actor follows.
        camera.node.SetParent(actor.node);
        // One metre at a distance of 20 stays within the extents, so the actor must not move at
        // all. The 8 metres added later go beyond them.
        walker.Position += new Vector3(1, 0, 0);
        Stage.Play(1);
        Assert.Equal(0, actor.node.Position.X);
        walker.Position += new Vector3(8, 0, 0);
        Stage.Play(0.3f);
        Assert.InRange(actor.node.Position.X, 0.1f, 2);
        Stage.Play(4);
        Assert.InRange(actor.node.Position.X, 8.9f, 9);
        // Having caught up, the actor must come to a complete stop and not creep on towards the
        // walker.
        Assert.Equal(Vector3.Zero, actor.velocity);
        actor.SnapToPosition(default);
        Assert.False(actor.following);
    }
}
