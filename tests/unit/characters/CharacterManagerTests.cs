using Clv;

namespace Tests.Characters;

public class CharacterManagerTests : CharacterStage
{
    [Fact]
    public void AMoveEndsInPlaceTurnedAsAskedAndHolds()
    {
        var person = Person("Ann", default);
        int arrivals = 0;
        person.FreeRotate();
        person.MoveTo(new Vector3(3, 0, 4), Axis.Right, () => arrivals++);
        Assert.Equal(0, arrivals);
        Until(() => arrivals > 0);
        Assert.InRange(Away(person.node, new(3, 0, 4)), 0, person.minDistance);
        Assert.InRange(Rotations.Angle(person.node.Forward, Axis.Right), 0, 0.1f);
        Assert.True(person.holdPosition);

        person.node.Position = new(6, 0, 4);
        Stage.Play(5);
        Assert.InRange(Away(person.node, new(3, 0, 4)), 0, person.minDistance);
        Assert.Equal(1, arrivals);
        person.holdPosition = false;
        person.node.Position = new(6, 0, 4);
        Stage.Play(2);
        Assert.InRange(Away(person.node, new(6, 0, 4)), 0, 0.01f);
    }

    [Fact]
    public void WhoIsThereAlreadyIsDoneAtOnceAndMaySetOutAgain()
    {
        var person = Person("Ann", default);
        Stage.Step();
        int rounds = 0;
        person.MoveTo(new Vector3(0.3f, 0, 0), Axis.Forward, () => rounds++);
        Assert.Equal(1, rounds);
        Assert.False(person.isMoving);

        // The completion action starts the next move.
        void Next()
        {
            if (++rounds < 4) person.MoveTo(new Vector3(rounds % 2 * 2, 0, 0), Axis.Forward, Next);
        }
        Next();
        Until(() => rounds == 4);
    }

    [Fact]
    public void ATurnPassesOverTheShorterSide()
    {
        var person = Person("Ann", default, heading: 10);
        bool done = false;
        person.FreeRotate();
        Stage.Play(0.5f);
        person.TurnTo(new Vector3(-5, 0, -1), () => done = true);
        float least = 360, most = 0;
        while (!done && Clock.Time < 5)
        {
            Stage.Step();
            float heading = person.node.Euler.Y;
            least = MathF.Min(least, heading > 180 ? heading : 360);
            most = MathF.Max(most, heading > 180 ? 0 : heading);
        }
        Assert.InRange(least, 258, 259.5f);
        Assert.InRange(most, 0, 10.1f);
    }

    [Fact]
    public void SettingsComeBackAsTheyWere()
    {
        var look = new Node("Look");
        var person = Person("Ann", default, 0, new CharacterPointOfInterest(), new CharacterFollower());
        person.SetMobility(0.5f);
        person.SetMobility("0.2");
        person.ClearMobility();
        Assert.Equal(0.5f, person.platform.mobility);

        person.PushState();
        person.LookAt(look);
        person.SetMobility(0);
        person.FreeRotate();
        person.Follow(Person("Ben", new(2, 0, 0)));
        person.PopState();
        Assert.Equal((0.5f, true), (person.platform.mobility, person.platform.autoRotate));
        Assert.Equal((null, false, null), (person.poi.poi, person.poi.manual, person.follower.target));
        person.PopState();
        Assert.Single(person.stateStack);
    }

    [Fact]
    public void APoseOffTheGroundIsTakenAndLeft()
    {
        var seat = new Node("Seat") { LocalPosition = new(0.1f, 0.5f, 0), LocalEuler = new(10, 90, 0) };
        var person = Person("Ann", default);
        Stage.Step();
        bool aligned = false;
        person.AlignTo(seat, () => aligned = true);
        Until(() => aligned, 1.2f);
        Assert.InRange(Away(person.node, seat.Position), 0, 1e-3f);
        Assert.False(person.agent.IsActiveAndEnabled);
        aligned = false;
        person.Unalign(() => aligned = true);
        Until(() => aligned, 1.2f);
        Assert.InRange(Rotations.Angle(person.node.Up, Axis.Up), 0, 0.1f);
        Assert.True(person.agent.IsActiveAndEnabled);
    }

    [Fact]
    public void ADrawnPathIsWalkedToItsEnd()
    {
        var person = Person("Ann", default);
        var points = new Vector3[] { default, new(2, 0, 3), new(5, 0, 3), new(8, 0, 0) };
        var path = new Clv.Curve.Spline { name = "Arc", segments = [new Bezier3(points[0], points[1], points[2], points[3], 16)], radii = [1, 1], tilts = [0, 0] };
        path.length = path.segments[0].length;
        Assert.Equal("path library is null", Assert.Throws<InvalidOperationException>(() => person.MovePath("Arc")).Message);
        person.pathLibrary = new Clv.Curve { splines = [path] };
        Assert.Equal("path not found: Ark", Assert.Throws<ArgumentException>(() => person.MovePath("Ark")).Message);
        Assert.False(person.isMoving);
        bool done = false;
        float widest = 0;
        person.MovePath("Arc", () => done = true);
        Until(() =>
        {
            widest = MathF.Max(widest, person.node.Position.Z);
            return done;
        });
        Assert.InRange(widest, 1.6f, 2.6f);
        Assert.InRange(Away(person.node, points[3]), 0, 0.6f);
    }
}
