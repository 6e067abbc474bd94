/*
 * Checks how characters walk: speed, planted feet, blend weights, turns at rest and reversals,
 * extra clip layers, and walking on a moving deck. Most tests create a character, set its agent's
 * destination and step the stage while they gather a maximum or a sum. The foot test uses the
 * character of the "Yard" stage instead, because it needs real foot bones. The deck test keeps
 * path-finding on a still twin and compares positions in the deck's own space.
 */
using Clv;

namespace Tests.Characters;

public class WalkingTests : CharacterStage
{
    /// <summary>
    /// On a long way the top speed grows evenly with mobility, from 1.5 to 5: half mobility gives
    /// 1.5 + 0.5 * 3.5 = 3.25. A way of 1.8 is too short to run, even at full mobility.
    /// </summary>
    [Theory]
    [InlineData(15, 1, 5)]
    [InlineData(15, 0.5f, 3.25f)]
    [InlineData(15, 0, 1.5f)]
    [InlineData(1.8f, 1, 1.5f)]
    public void SpeedDependsOnDistanceAndMobility(float distance, float mobility, float expectedSpeed)
    {
        var person = CreateCharacter("Ann", default);
        person.platform.mobility = mobility;
        person.agent.destination = new(0, 0, distance);
        float maxSpeed = 0, previousSpeed = 0, maxSpeedIncrease = 0;
        StepUntil(() =>
        {
            float speed = person.agent.velocity.Length();
            maxSpeed = MathF.Max(maxSpeed, speed);
            maxSpeedIncrease = MathF.Max(maxSpeedIncrease, speed - previousSpeed);
            previousSpeed = speed;
            return person.agent.RemainingDistance == 0;
        });
        Assert.Equal(expectedSpeed, maxSpeed, 0.1f);
        // Sixty steps make a second, so the greatest gain in one step times 60 is the
        // acceleration, which may not exceed 5.
        Assert.InRange(maxSpeedIncrease * 60, 0, 5);
    }

    // From the first step to the last, at least one foot must stay in place.
    [Theory]
    [InlineData(0.9f)]
    [InlineData(2.5f)]
    [InlineData(6)]
    public void FeetDoNotSlideWhileWalking(float distance)
    {
        Stage.Enter("Yard");
        var ravida = Stage.Find("/Ravida");
        Node left = ravida.FindDescendant("FootL"), right = ravida.FindDescendant("FootR");
        var walker = ravida.Get<CharacterManager>();
        walker.SetMobility(0);
        walker.FreeRotate();
        CreateFloor("Plain", new(100, 0, 100), new(20, 20));
        Stage.Step();
        // The start is far from the yard and leaves room on the new floor for the longest walk,
        // from x = 105 to 111.
        walker.SnapTo(new Vector3(105, 0, 110), Axis.Right);
        Stage.Play(1);
        Marker.main.Drop(ravida.Position + Axis.Right * distance);
        var (l, r) = (GetBallPosition(left), GetBallPosition(right));
        float slideDistance = 0;
        for (int i = 0; i < 240; i++)
        {
            Stage.Step();
            // The foot on the ground should add almost nothing, so the smaller of the two
            // movements is the slide in this step. If both feet move, the slower one counts. The
            // sum covers four seconds.
            slideDistance += MathF.Min(Vector2.Distance(l, GetBallPosition(left)), Vector2.Distance(r, GetBallPosition(right)));
            (l, r) = (GetBallPosition(left), GetBallPosition(right));
        }
        Assert.InRange(slideDistance, 0, 0.17f);

        // The point is fixed in the foot's space, so it also moves when the foot rolls or turns.
        // Height is dropped. The pattern matches any value and serves only to name the point
        // within the expression.
        static Vector2 GetBallPosition(Node foot) => foot.PointToWorld(new Vector3(0, -0.08f, 0.13f)) is var p ? new(p.X, p.Z) : default;
    }

    [Fact]
    public void WalkAndRunWeightsFollowSpeed()
    {
        var person = CreateCharacter("Ann", default);
        var platform = person.platform;
        Stage.Step();
        Assert.Equal(1, platform.idleState.Weight);
        person.agent.destination = new(8, 0, 0);
        StepUntil(() => platform.idleState.Weight == 0);
        Assert.Equal(1, platform.walkState.Weight + platform.runState.Weight, 3);
        StepUntil(() => platform.idleState.Weight == 1);

        // Neither a speed of zero nor equal minimum and maximum speeds may break the pose.
        platform.movementSpeedFactor = 0;
        person.agent.destination = new(0, 0, 0);
        Stage.Play(0.5f);
        // The agent has a destination here but a speed factor of zero, so the character must stay
        // in its idle pose.
        Assert.Equal((1, 0), (platform.idleState.Weight, platform.runState.Weight));
        platform.movementSpeedFactor = 1;
        // The range between walking and running now has no width, so a blend that divides by it
        // would fail. The walk must take the full weight.
        platform.maxSpeed = platform.minSpeed;
        StepUntil(() => platform.idleState.Weight == 0);
        Assert.Equal((1, 0), (platform.walkState.Weight, platform.runState.Weight));
    }

    /// <summary>
    /// Headings near 90 or 270 show the side of the body, so they move to the nearer diagonal on
    /// the same side: 88 to 45, 100 to 135, 272 to 315. A heading of 20 is left alone.
    /// </summary>
    [Theory]
    [InlineData(88, 2, 45)]
    [InlineData(100, 2, 135)]
    [InlineData(272, 2, 315)]
    [InlineData(20, 2, 20)]
    public void StoppedCharacterIsNeverSeenInProfile(float heading, float distance, float expectedHeading)
    {
        var person = CreateCharacter("Ann", default, heading);
        person.ClearMove(true);
        person.agent.destination = Rotations.FromAxisAngle(Axis.Up, heading).Rotate(Axis.Forward) * distance;
        Stage.Step();
        // The move is cleared after a single step and ordered again, so the turn at rest must also
        // work after an interrupted move.
        person.ClearMove(true);
        person.agent.destination = Rotations.FromAxisAngle(Axis.Up, heading).Rotate(Axis.Forward) * distance;
        Stage.Play(0.6f);
        // The character is still walking straight ahead at this time. It may turn to the diagonal
        // only after it has stopped.
        Assert.Equal(heading, person.node.Euler.Y, 1f);
        Stage.Play(3);
        Assert.Equal(expectedHeading, person.node.Euler.Y, 1f);
    }

    /// <summary>A character who slows down to turn around is not about to arrive.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(45)]
    [InlineData(135)]
    [InlineData(330)]
    public void ReversedDestinationDoesNotCauseBackwardWalk(float heading)
    {
        var person = CreateCharacter("Ann", default, heading);
        var direction = Rotations.FromAxisAngle(Axis.Up, heading).Rotate(Axis.Forward);
        person.agent.destination = direction * 8;
        Stage.Play(0.2f);
        person.agent.destination = direction * -8;
        float backwardTime = 0;
        for (int i = 0; i < 200; i++)
        {
            Stage.Step();
            // Adds up the time in which the velocity points against the facing direction. Of 200
            // steps, about six may do so, which leaves room for the moment of reversal.
            if (Vector3.Dot(person.agent.velocity, person.node.Forward) < -0.1f) backwardTime += Clock.Delta;
        }
        Assert.InRange(backwardTime, 0, 0.1f);
    }

    [Fact]
    public void PlatformLayerClipsDoNotReplaceBaseClips()
    {
        var layer = new CharacterPlatformLayer { prefix = "Box", idleClip = CreateClip("BoxIdle"), walkClip = CreateClip("BoxWalk"), runClip = CreateClip("BoxRun"), blendSpeed = 10 };
        var person = CreateCharacter("Ann", default);
        person.node.Add(layer);
        person.node.IsActive = false;
        // Switching the node off and on makes its components start up again, now with the layer
        // present. The base states must still be Ann's own clips.
        person.node.IsActive = true;
        Assert.Equal("AnnIdle AnnWalk AnnRun", $"{person.platform.idleState.Name} {person.platform.walkState.Name} {person.platform.runState.Name}");
        // The name does not match the layer's prefix "Box", so the layer stays off until the
        // matching name is given.
        layer.EnableLayer("Bag");
        Stage.Play(0.5f);
        Assert.False(layer.idleState.Enabled);
        layer.EnableLayer("Box");
        Stage.Play(2);
        Assert.Equal(1, layer.idleState.Weight, 2);
    }

    /// <summary>
    /// Returns a set point whatever point is passed in, so a test can call OnTap without a pointer
    /// over the deck.
    /// </summary>
    class FixedPointTrigger : MarkerTrigger
    {
        public Vector3 fixedPoint;
        public override Vector3 FilterPoint(Vector3 p) => fixedPoint;
    }

    [Fact]
    public void CharacterWalksAndTurnsWithMovingPlatform()
    {
        var deck = new Node("Deck") { LocalPosition = new(0, 3, 30) };
        var navigationTwin = new Node("Still") { LocalPosition = new(0, -50, 0) };
        var platform = (Clv.Platform)deck.Add(new Clv.Platform { navigation = navigationTwin });
        // The nav mesh belongs to the twin, which stays still at y = -50 while the visible deck
        // moves and turns.
        navigationTwin.Add(new NavMesh { outline = [new(-3, 0, -3), new(3, 0, -3), new(3, 0, 3), new(-3, 0, 3)] });
        var boards = new Node("Boards", deck) { LocalPosition = new(0, -0.1f, 0), layer = PlatformGround.groundLayer };
        boards.Add(new BoxCollider { size = new(6, 0.2f, 6) });
        // The boards have to be in place before this call, which collects the colliders that count
        // as ground.
        platform.CollectGroundColliders();
        var person = CreateCharacter("Ann", new(1, 3, 30), 0, new CharacterPlatformMovement { platform = platform });
        Stage.Step();

        void MoveDeckUntil(Func<bool> isDone) => StepUntil(() =>
        {
            // The deck moves, rises and turns in each step before the condition is checked, so the
            // character has to keep up with all three.
            deck.Position += new Vector3(0.05f, 0.01f, 0);
            deck.Rotate(Axis.Up, 0.5f);
            return isDone();
        });
        bool hasArrived = false;
        person.MoveTo(deck.PointToWorld(new(-2, 0, 2)), Axis.Forward, () => hasArrived = true);
        MoveDeckUntil(() => hasArrived);
        // The target was given as a world position at the start, but it must travel with the deck.
        // It is therefore compared in the deck's space, where it is still (-2, 0, 2).
        Assert.InRange(Vector3.Distance(deck.PointToLocal(person.node.Position), new(-2, 0, 2)), 0, 0.55f);

        // A tap on the visible platform sends the character there, and the horseshoe appears there as well.
        new Node("Marker").Add(new Marker { characterAgent = person.characterAgent });
        Stage.Step();
        var tapped = deck.PointToWorld(new(2.5f, 0, -2.5f));
        ((MarkerTrigger)boards.Add(new FixedPointTrigger { platform = platform, fixedPoint = tapped })).OnTap();
        // The deck has not moved since the tap, so world positions can be compared here. After the
        // walk below they can't.
        Assert.InRange(Vector3.Distance(Quiots.main.node.Position, tapped), 0, 0.01f);
        MoveDeckUntil(() => person.agent.RemainingDistance == 0);
        Assert.InRange(Vector3.Distance(deck.PointToLocal(person.node.Position), new(2.5f, 0, -2.5f)), 0, 0.2f);
        // Going to navigation space and back must return the same point, even after the deck has
        // moved and turned.
        Assert.InRange(platform.PointToPlatformSpace(platform.PointToNavigationSpace(new(5, 6, 7))).X, 4.999f, 5.001f);
    }
}
