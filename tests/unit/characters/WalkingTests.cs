using Clv;

namespace Tests.Characters;

public class WalkingTests : CharacterStage
{
    [Theory]
    [InlineData(15, 1, 5)]
    [InlineData(15, 0.5f, 3.25f)]
    [InlineData(15, 0, 1.5f)]
    [InlineData(1.8f, 1, 1.5f)]
    public void OneRunsWhenItIsFarAndOneMay(float distance, float mobility, float expected)
    {
        var person = Person("Ann", default);
        person.platform.mobility = mobility;
        person.agent.destination = new(0, 0, distance);
        float fastest = 0, before = 0, quickest = 0;
        Until(() =>
        {
            float speed = person.agent.velocity.Length();
            fastest = MathF.Max(fastest, speed);
            quickest = MathF.Max(quickest, speed - before);
            before = speed;
            return person.agent.remainingDistance == 0;
        });
        Assert.Equal(expected, fastest, 0.1f);
        Assert.InRange(quickest * 60, 0, 5);
    }

    // From the first step to the last, at least one foot must stay in place.
    [Theory]
    [InlineData(0.9f)]
    [InlineData(2.5f)]
    [InlineData(6)]
    public void FeetDoNotSlip(float metres)
    {
        Stage.Enter("Yard");
        var ravida = Stage.Find("/Ravida");
        Node left = ravida.FindDescendant("FootL"), right = ravida.FindDescendant("FootR");
        var walker = ravida.Get<CharacterManager>();
        walker.SetMobility(0);
        walker.FreeRotate();
        Floor("Plain", new(100, 0, 100), new(20, 20));
        Stage.Step();
        walker.SnapTo(new Vector3(105, 0, 110), Axis.Right);
        Stage.Play(1);
        Marker.main.Drop(ravida.Position + Axis.Right * metres);
        var (l, r) = (Ball(left), Ball(right));
        float slipped = 0;
        for (int i = 0; i < 240; i++)
        {
            Stage.Step();
            slipped += MathF.Min(Vector2.Distance(l, Ball(left)), Vector2.Distance(r, Ball(right)));
            (l, r) = (Ball(left), Ball(right));
        }
        Assert.InRange(slipped, 0, 0.17f);

        static Vector2 Ball(Node foot) => foot.PointToWorld(new Vector3(0, -0.08f, 0.13f)) is var p ? new(p.X, p.Z) : default;
    }

    [Fact]
    public void StepsFadeInAndOutWithTheSpeed()
    {
        var person = Person("Ann", default);
        var platform = person.platform;
        Stage.Step();
        Assert.Equal(1, platform.idleState.weight);
        person.agent.destination = new(8, 0, 0);
        Until(() => platform.idleState.weight == 0);
        Assert.Equal(1, platform.walkState.weight + platform.runState.weight, 3);
        Until(() => platform.idleState.weight == 1);

        // Neither a speed of zero nor equal minimum and maximum speeds may break the pose.
        platform.movementSpeedFactor = 0;
        person.agent.destination = new(0, 0, 0);
        Stage.Play(0.5f);
        Assert.Equal((1, 0), (platform.idleState.weight, platform.runState.weight));
        platform.movementSpeedFactor = 1;
        platform.maxSpeed = platform.minSpeed;
        Until(() => platform.idleState.weight == 0);
        Assert.Equal((1, 0), (platform.walkState.weight, platform.runState.weight));
    }

    [Theory]
    [InlineData(88, 2, 45)]
    [InlineData(100, 2, 135)]
    [InlineData(272, 2, 315)]
    [InlineData(20, 2, 20)]
    public void OneComesToRestInAThreeQuarterView(float heading, float metres, float expected)
    {
        var person = Person("Ann", default, heading);
        person.ClearMove(true);
        person.agent.destination = Rotations.FromAxisAngle(Axis.Up, heading).Rotate(Axis.Forward) * metres;
        Stage.Step();
        person.ClearMove(true);
        person.agent.destination = Rotations.FromAxisAngle(Axis.Up, heading).Rotate(Axis.Forward) * metres;
        Stage.Play(0.6f);
        Assert.Equal(heading, person.node.Euler.Y, 1f);
        Stage.Play(3);
        Assert.Equal(expected, person.node.Euler.Y, 1f);
    }

    /// <summary>A character who slows down to turn around is not about to arrive.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(45)]
    [InlineData(135)]
    [InlineData(330)]
    public void WhoIsCalledBackWalksForwards(float heading)
    {
        var person = Person("Ann", default, heading);
        var way = Rotations.FromAxisAngle(Axis.Up, heading).Rotate(Axis.Forward);
        person.agent.destination = way * 8;
        Stage.Play(0.2f);
        person.agent.destination = way * -8;
        float backwards = 0;
        for (int i = 0; i < 200; i++)
        {
            Stage.Step();
            if (Vector3.Dot(person.agent.velocity, person.node.Forward) < -0.1f) backwards += Clock.Delta;
        }
        Assert.InRange(backwards, 0, 0.1f);
    }

    [Fact]
    public void AnotherPostureNeverTakesThePlaceOfTheWalk()
    {
        var layer = new CharacterPlatformLayer { prefix = "Box", idleClip = Clip("BoxIdle"), walkClip = Clip("BoxWalk"), runClip = Clip("BoxRun"), blendSpeed = 10 };
        var person = Person("Ann", default);
        person.node.Add(layer);
        person.node.Active = false;
        person.node.Active = true;
        Assert.Equal("AnnIdle AnnWalk AnnRun", $"{person.platform.idleState.name} {person.platform.walkState.name} {person.platform.runState.name}");
        layer.EnableLayer("Bag");
        Stage.Play(0.5f);
        Assert.False(layer.idleState.enabled);
        layer.EnableLayer("Box");
        Stage.Play(2);
        Assert.Equal(1, layer.idleState.weight, 2);
    }

    class TappedBoards : MarkerTrigger
    {
        public Vector3 tapped;
        public override Vector3 FilterPoint(Vector3 p) => tapped;
    }

    [Fact]
    public void OneRidesWhereOneStandsAndWalksOnWhatMoves()
    {
        var deck = new Node("Deck") { LocalPosition = new(0, 3, 30) };
        var still = new Node("Still") { LocalPosition = new(0, -50, 0) };
        var platform = (Clv.Platform)deck.Add(new Clv.Platform { navigation = still });
        still.Add(new NavMesh { outline = [new(-3, 0, -3), new(3, 0, -3), new(3, 0, 3), new(-3, 0, 3)] });
        var boards = new Node("Boards", deck) { LocalPosition = new(0, -0.1f, 0), layer = PlatformGround.groundLayer };
        boards.Add(new BoxCollider { size = new(6, 0.2f, 6) });
        platform.CollectGroundColliders();
        var person = Person("Ann", new(1, 3, 30), 0, new CharacterPlatformMovement { platform = platform });
        Stage.Step();

        void RideUntil(Func<bool> done) => Until(() =>
        {
            deck.Position += new Vector3(0.05f, 0.01f, 0);
            deck.Rotate(Axis.Up, 0.5f);
            return done();
        });
        bool arrived = false;
        person.MoveTo(deck.PointToWorld(new(-2, 0, 2)), Axis.Forward, () => arrived = true);
        RideUntil(() => arrived);
        Assert.InRange(Vector3.Distance(deck.PointToLocal(person.node.Position), new(-2, 0, 2)), 0, 0.55f);

        // A tap on the visible platform sends the character there, and the effect appears there as well.
        new Node("Marker").Add(new Marker { characterAgent = person.characterAgent });
        Stage.Step();
        var tapped = deck.PointToWorld(new(2.5f, 0, -2.5f));
        ((MarkerTrigger)boards.Add(new TappedBoards { platform = platform, tapped = tapped })).OnTap();
        Assert.InRange(Vector3.Distance(Quiots.main.node.Position, tapped), 0, 0.01f);
        RideUntil(() => person.agent.remainingDistance == 0);
        Assert.InRange(Vector3.Distance(deck.PointToLocal(person.node.Position), new(2.5f, 0, -2.5f)), 0, 0.2f);
        Assert.InRange(platform.PointToPlatformSpace(platform.PointToNavigationSpace(new(5, 6, 7))).X, 4.999f, 5.001f);
    }
}
