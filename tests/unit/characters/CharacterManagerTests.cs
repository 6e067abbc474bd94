/*
 * Drives a character through CharacterManager and checks where it ends up, which way it faces and
 * when its completion actions run. Most tests start a move, turn or alignment with a callback that
 * sets a flag or counter, and step the stage until that changes. Others push and pop settings or
 * provoke errors, and need little or no simulated time. Positions are on the flat floor that the
 * base class builds, and headings are in degrees from the z axis towards x.
 */
using Clv;

namespace Tests.Characters;

public class CharacterManagerTests : CharacterStage
{
    [Fact]
    public void CharacterReachesTargetAndHoldsPosition()
    {
        var person = CreateCharacter("Ann", default);
        int arrivals = 0;
        person.FreeRotate();
        person.MoveTo(new Vector3(3, 0, 4), Axis.Right, () => arrivals++);
        // The target is 5 m away, so the action must not run inside MoveTo. The counter later
        // shows that it runs once only.
        Assert.Equal(0, arrivals);
        StepUntil(() => arrivals > 0);
        Assert.InRange(GetDistance(person.node, new(3, 0, 4)), 0, person.minDistance);
        Assert.InRange(Rotations.Angle(person.node.Forward, Axis.Right), 0, 0.1f);
        Assert.True(person.holdPosition);

        // While holdPosition is set, a displaced character must walk back without reporting a
        // second arrival. Once it is cleared, the character must stay where it was put.
        person.node.Position = new(6, 0, 4);
        Stage.Play(5);
        Assert.InRange(GetDistance(person.node, new(3, 0, 4)), 0, person.minDistance);
        Assert.Equal(1, arrivals);
        person.holdPosition = false;
        person.node.Position = new(6, 0, 4);
        Stage.Play(2);
        Assert.InRange(GetDistance(person.node, new(6, 0, 4)), 0, 0.01f);
    }

    [Fact]
    public void MoveToCurrentPositionCompletesImmediately()
    {
        var person = CreateCharacter("Ann", default);
        Stage.Step();
        int completedMoves = 0;
        // A target 0.3 m away counts as reached, so the action runs before MoveTo returns.
        person.MoveTo(new Vector3(0.3f, 0, 0), Axis.Forward, () => completedMoves++);
        Assert.Equal(1, completedMoves);
        Assert.False(person.isMoving);

        // The completion action starts the next move.
        void MoveAgain()
        {
            // The counter is 1 at first. The direct call makes it 2 and moves to x = 0, where the
            // character already stands; the nested call makes it 3 and moves to x = 2, a real
            // walk; its arrival makes it 4 and ends the chain. Starting a move from a completion
            // action must therefore work in both situations.
            if (++completedMoves < 4) person.MoveTo(new Vector3(completedMoves % 2 * 2, 0, 0), Axis.Forward, MoveAgain);
        }
        MoveAgain();
        StepUntil(() => completedMoves == 4);
    }

    [Fact]
    public void CharacterTurnsInShorterDirection()
    {
        var person = CreateCharacter("Ann", default, heading: 10);
        bool isDone = false;
        person.FreeRotate();
        Stage.Play(0.5f);
        // The target's heading is about 258.7 degrees. From 10 degrees, the way through 0 takes
        // 111 degrees and the other way 249.
        person.TurnTo(new Vector3(-5, 0, -1), () => isDone = true);
        float minHeading = 360, maxHeading = 0;
        while (!isDone && Clock.Time < 5)
        {
            Stage.Step();
            float heading = person.node.Euler.Y;
            // Headings above 180 count only for the minimum and the others only for the maximum. A
            // turn the long way round would raise the maximum far above 10.
            minHeading = MathF.Min(minHeading, heading > 180 ? heading : 360);
            maxHeading = MathF.Max(maxHeading, heading > 180 ? 0 : heading);
        }
        Assert.InRange(minHeading, 258, 259.5f);
        Assert.InRange(maxHeading, 0, 10.1f);
    }

    [Fact]
    public void PopStateRestoresPushedSettings()
    {
        var lookTarget = new Node("Look");
        var person = CreateCharacter("Ann", default, 0, new CharacterPointOfInterest(), new CharacterFollower());
        person.SetMobility(0.5f);
        person.SetMobility("0.2");
        person.ClearMobility();
        // ClearMobility must drop the value given as a string and return to the 0.5 set as a
        // number, not to the default of 1.
        Assert.Equal(0.5f, person.platform.mobility);

        person.PushState();
        person.LookAt(lookTarget);
        person.SetMobility(0);
        person.FreeRotate();
        person.Follow(CreateCharacter("Ben", new(2, 0, 0)));
        person.PopState();
        Assert.Equal((0.5f, true), (person.platform.mobility, person.platform.autoRotate));
        Assert.Equal((null, false, null), (person.poi.poi, person.poi.manual, person.follower.target));
        // This call has no matching PushState. The last entry must stay on the stack.
        person.PopState();
        Assert.Single(person.stateStack);
    }

    [Fact]
    public void AlignToDisablesNavigationUntilUnalign()
    {
        // The seat is raised and tilted by 10 degrees, so Unalign has to set the character upright
        // again as well as enable its agent.
        var seat = new Node("Seat") { LocalPosition = new(0.1f, 0.5f, 0), LocalEuler = new(10, 90, 0) };
        var person = CreateCharacter("Ann", default);
        Stage.Step();
        bool isAligned = false;
        person.AlignTo(seat, () => isAligned = true);
        StepUntil(() => isAligned, 1.2f);
        Assert.InRange(GetDistance(person.node, seat.Position), 0, 1e-3f);
        Assert.False(person.agent.IsActiveAndEnabled);
        isAligned = false;
        person.Unalign(() => isAligned = true);
        StepUntil(() => isAligned, 1.2f);
        Assert.InRange(Rotations.Angle(person.node.Up, Axis.Up), 0, 0.1f);
        Assert.True(person.agent.IsActiveAndEnabled);
    }

    [Fact]
    public void CharacterFollowsCurveToItsEnd()
    {
        var person = CreateCharacter("Ann", default);
        var points = new Vector3[] { default, new(2, 0, 3), new(5, 0, 3), new(8, 0, 0) };
        var path = new Clv.Curve.Spline { name = "Arc", segments = [new Bezier3(points[0], points[1], points[2], points[3], 16)], radii = [1, 1], tilts = [0, 0] };
        path.length = path.segments[0].length;
        Assert.Equal("path library is null", Assert.Throws<InvalidOperationException>(() => person.MovePath("Arc")).Message);
        person.pathLibrary = new Clv.Curve { splines = [path] };
        Assert.Equal("path not found: Ark", Assert.Throws<ArgumentException>(() => person.MovePath("Ark")).Message);
        // Neither failed call may leave a move behind.
        Assert.False(person.isMoving);
        bool isDone = false;
        float maxZ = 0;
        person.MovePath("Arc", () => isDone = true);
        StepUntil(() =>
        {
            maxZ = MathF.Max(maxZ, person.node.Position.Z);
            return isDone;
        });
        // The curve's z is 9t(1 - t), which peaks at 2.25 for t = 0.5. A straight walk to the end
        // point would keep z at 0.
        Assert.InRange(maxZ, 1.6f, 2.6f);
        Assert.InRange(GetDistance(person.node, points[3]), 0, 0.6f);
    }
}
