/*
 * Checks how a bird flies to a target and circles it, first in isolation and then in the
 * RozozeOverworld scene. The isolated tests build one bird and one target node; SendBird moves the
 * target and then tells the bird about it, and stepping the stage does the rest. The scene tests
 * find their objects after EnterScene and use the scene's own bird and triggers, except where the
 * label test puts a plain node in the bird's place. VisitSight contains the whole path from
 * choosing a sight to regaining control.
 */
using Clv;

namespace Tests.Locations;

/// <summary>Steers a bird above flat ground.</summary>
public class BirdFlightTests : TestStage
{
    readonly Node target = new("Target") { LocalPosition = new Vector3(0, 0, 12) };
    readonly RozozeOverworldBird bird;

    /// <summary>
    /// The target's field initializer runs before this constructor, so the node already exists when
    /// the bird refers to it.
    /// </summary>
    public BirdFlightTests() => bird = (RozozeOverworldBird)new Node("Bird").Add(new RozozeOverworldBird
    {
        target = target, groundSpeed = 1.8f, angularSpeed = 65, orbitRadius = 3.6f, smoothTime = 0.9f,
        elevationSpeed = 0.9f, elevationRange = new Vector2(2.4f, 7), rollMultiplier = -26,
    });

    /// <summary>
    /// Measured on the ground plane only. The target lies on the ground and the bird stays above 2
    /// m, so a distance in space would never come close to zero.
    /// </summary>
    float DistanceToTarget => new Vector2(bird.node.Position.X - target.Position.X, bird.node.Position.Z - target.Position.Z).Length();

    void SendBird(Vector3 position)
    {
        target.Position = position;
        bird.HitTarget();
    }

    [Fact]
    public void BirdAboveTargetCirclesLeft()
    {
        Stage.Play(3);
        // Puts the target exactly below the bird, so it has arrived at once and one step is enough
        // to choose a circle.
        SendBird(bird.node.Position with { Y = 0 });
        Stage.Step(Clock.Step);
        Assert.True(bird.atCenter);
        var offset = bird.centerTarget - target.Position;
        Assert.Equal(bird.orbitRadius, offset.Length(), 0.01f);
        // The cross product of up and forward points to the bird's right. A negative dot product
        // therefore means that the centre lies to the left.
        Assert.True(Vector3.Dot(offset, Vector3.Cross(Axis.Up, bird.idealForward)) < 0, "The centre of the circle is on the right");
    }

    /// <summary>Targets ahead of the bird, behind it, and inside its tightest turn.</summary>
    [Theory]
    [InlineData(0, 20)]
    [InlineData(1.6f, 0)]
    [InlineData(-1.2f, 0.4f)]
    [InlineData(0, -3)]
    [InlineData(-15, -8)]
    public void BirdReachesTargetAndStaysNearby(float right, float ahead)
    {
        Stage.Play(3);
        // Offsets are relative to the bird's heading, on the ground: right -1.2 and ahead 0.4 give
        // a target 1.2 m to the left and 0.4 m in front.
        SendBird(bird.idealPosition with { Y = 0 } + right * Vector3.Cross(Axis.Up, bird.idealForward) + ahead * bird.idealForward);
        Stage.Play(22);
        Assert.False(bird.hitTarget && !bird.atCenter, "The bird has not reached the target");
        // Checks once a second for 20 seconds, because a bird that arrives and then drifts away
        // would pass a single check.
        for (int second = 0; second < 20; second++)
        {
            Stage.Play(1);
            Assert.True(DistanceToTarget < bird.orbitRadius, $"The bird is {DistanceToTarget:0.0} m away from the target");
            // The bird has to settle at the lower end of its elevationRange, 2.4, give or take
            // 0.1.
            Assert.InRange(bird.node.Position.Y, 2.3f, 2.5f);
            Assert.InRange(bird.orbitFactor, 0.3f, 1);
        }
    }

    [Fact]
    public void FlightIsIndependentOfFrameRate()
    {
        // Flies the same route from the same state each time. Position, velocity, elevation and
        // heading are all reset, as anything left from the previous run would look like an effect
        // of the frame rate.
        Vector3 Fly(float frameDuration)
        {
            bird.node.Position = bird.positionVelocity = default;
            bird.elevation = 0;
            bird.idealForward = Axis.Forward;
            bird.SetLastProperties();
            SendBird(new Vector3(6, 0, 4));
            // The number of steps varies so that the flight lasts 15 seconds in each run: 1500
            // steps of 0.01, 375 of 0.04 or 150 of 0.1.
            for (int steps = 0; steps < 15 / frameDuration; steps++) Stage.Step(frameDuration);
            return bird.node.Position;
        }
        Stage.Step(Clock.Step);
        var smooth = Fly(0.01f);
        Assert.True(Vector3.Distance(smooth, Fly(0.04f)) < 0.1f);
        // Coarser steps may deviate more: 0.25 m at ten frames per second, compared to 0.1 m at
        // twenty-five.
        Assert.True(Vector3.Distance(smooth, Fly(0.1f)) < 0.25f);
    }

    [Fact]
    public void ZeroOrbitRadiusKeepsValuesFinite()
    {
        bird.orbitRadius = 0;
        target.Position = default;
        Stage.Play(2);
        // NaN or infinity in any coordinate carries over to the length, so one check covers all
        // three.
        Assert.True(float.IsFinite(bird.node.Position.Length()) && float.IsFinite(bird.orbitFactor));
    }
}

/// <summary>The sights, a label and the debug view in the scene itself.</summary>
public class BirdFlightSceneTests : PlayerStage
{
    [Fact]
    public void EachSightCanBeVisitedAndIsMarkedAsSeenOnce()
    {
        EnterScene("RozozeOverworld", "vorozed-farm-weaver-gone");
        string[] sights = [.. Stage.FindAll<DialogAction>().Select(a => a.node.Parent.name)];
        var seenSights = GameStateManager.gameVariables.Keys.Where(name => name.Contains("rozoze-overworld-saw-")).ToList();
        Assert.Equal(14, sights.Length);
        Assert.Equal(14, seenSights.Count);
        foreach (string sight in sights)
        {
            // The count has to rise by exactly one per visit. A sight that sets no variable, or
            // shares one with an earlier sight, fails here.
            int initialCount = seenSights.Count(name => GameStateManager.CheckCondition(name, false));
            VisitSight(sight);
            Assert.Equal(initialCount + 1, seenSights.Count(name => GameStateManager.CheckCondition(name, false)));
        }
        // A sight that has been seen must still offer its action and conversation; VisitSight
        // checks both.
        VisitSight(sights[0]);
    }

    /// <summary>Sends Rozoze to a sight, looks at it, and reads the conversation to its end. Taps during the conversation must not send her elsewhere.</summary>
    static void VisitSight(string sight)
    {
        var sightNode = Stage.Find("/" + sight);
        RozozeOverworldTrigger.main.SetTarget(sightNode.Position, true);
        var actor = sightNode.GetInChildren<Actor>();
        // The tab may be null until the action is offered, which counts as not open. The long
        // limit leaves time for the flight.
        Assert.True(WaitFor(() => actor.tab?.GetOpenedState() == true, 90), $"No action is offered at {sight}");
        actor.OnTabAction("Look");
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 5), $"No conversation starts at {sight}");
        var targetPosition = RozozeOverworldBird.main.target.Position;
        Tap(Screen * new Vector2(0.3f, 0.9f));
        Assert.Equal(targetPosition, RozozeOverworldBird.main.target.Position);
        FinishConversation();
        ExpectPlayerCanMove();
    }

    /// <summary>The label stays the same all around the forest, and disappears where the landing is offered.</summary>
    [Fact]
    public void ForestLabelIsShownAroundLandingSite()
    {
        EnterScene("RozozeOverworld");
        // The agent follows this node instead of the real bird, so the label depends only on the
        // positions set below.
        var birdNode = Stage.FindAll<RozozeOverworldLandmarkAgent>()[0].bird = new Node("Above");
        SubtitleLine ReadLabelAt(float x, float z)
        {
            birdNode.Position = new Vector3(x, 3, z);
            Stage.Play(0.1f);
            return Subtitler.main.layer_area_label.line;
        }
        var line = ReadLabelAt(-7.6f, -19);
        Assert.Equal("SOMEBODY IS SINGING", line?.text);
        // The three loops follow three sides of a rectangle, x from -7.6 to 5.6 and z from -19 to
        // -11, in steps of 0.2. Assert.Same compares the object, so a label that is replaced by
        // one with the same text also fails.
        for (float z = -19; z < -11; z += 0.2f) Assert.Same(line, ReadLabelAt(-7.6f, z));
        for (float x = -7.6f; x < 5.6f; x += 0.2f) Assert.Same(line, ReadLabelAt(x, -11));
        for (float z = -11; z > -19; z -= 0.2f) Assert.Same(line, ReadLabelAt(5.6f, z));
        // This point is inside the rectangle, where the landing is offered.
        Assert.Null(ReadLabelAt(-1, -16.4f));
    }

    [Fact]
    public void DebugViewRestoresCameraTimeScaleAndMaterial()
    {
        EnterScene("RozozeOverworld");
        var view = Stage.FindAll<RozozeOverworldGrass>()[0];
        var (main, lines) = (Camera.Main, view.countryRoadLines.sharedMaterial);
        view.Toggle();
        Assert.Equal(view.grassCamera, Camera.Main);
        view.Toggle();
        Assert.Equal(main, Camera.Main);
        // The view is left open on purpose, so that leaving the scene has to clean up. The
        // material is shared and referenced here, so it can still be read after the scene has
        // changed.
        view.Toggle();
        Clock.Scale = 3;
        Stage.Enter("OverworldActTwo");
        Stage.Step();
        Assert.Equal((1, 0.2f), (Clock.Scale, lines.GetFloat("_Albedo")));
    }
}
