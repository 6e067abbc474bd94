/*
 * Checks the length, continuity and end point of Noodle paths on flat ground. Both tests get their
 * path from CreatePath, which sets the two ends before it resolves the path, and read it back
 * through Travel. Travel yields Vector2 values whose second component is the world's Z. One test
 * compares known lengths, the other walks seeded random paths in small steps.
 */
using Clv;

namespace Tests.Interaction;

public class NoodleTests : TestStage
{
    static Noodle CreatePath(float radius, bool terminal, Vector3 from, Vector3 startHeading, Vector3 to, Vector3 endHeading)
    {
        var path = new Noodle(radius, terminal);
        path.FromVectors(from, startHeading, to, endHeading);
        path.Resolve();
        return path;
    }

    [Fact]
    public void PathLengthIsCorrectForStraightLineAndUTurn()
    {
        var ahead = CreatePath(1, false, default, Axis.Forward, new(0, 0, 10), Axis.Forward);
        Assert.Equal(10, ahead.length, 0.001f);
        Assert.Equal(5, ahead.Travel(5, out var position, out var heading), 0.001f);
        Assert.True(Vector2.Distance(position, new(0, 5)) < 0.001f && Vector2.Distance(heading, new(0, 1)) < 0.001f);
        Assert.Equal(-1, ahead.Travel(-1, out _, out _));

        // The ends lie 6 apart and face opposite ways: two quarter turns of radius 2 make 2π, and
        // 2 is left between them. The longer c2 fits the outer circles around x = -2 and 8, with
        // three quarters of a turn on each and 10 between them.
        var turn = CreatePath(2, false, default, Axis.Forward, new(6, 0, 0), -Axis.Forward);
        Assert.Equal((turn.c1, 2 * MathF.PI + 2), (turn.path, turn.length), (a, b) => a.Item1 == b.Item1 && MathF.Abs(a.Item2 - b.Item2) < 0.001f);
        Assert.Equal(6 * MathF.PI + 10, turn.c2.length, 0.001f);
    }

    /// <summary>Every path must be continuous from start to end, and a path straight ahead must not contain a loop.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PathIsContinuousAndEndsAtTarget(bool terminal)
    {
        var random = new Random(1);
        for (int i = 0; i < 500; i++)
        {
            Vector3 from = GetRandomPoint(), heading = Rotations.FromAxisAngle(Axis.Up, random.NextSingle() * 360).Rotate(Axis.Forward), to = GetRandomPoint(), last = Rotations.FromAxisAngle(Axis.Up, random.NextSingle() * 360).Rotate(Axis.Forward);
            // Half of the targets lie 7 straight ahead, where a needless circle would add about 5
            // to the length.
            if (i % 2 == 0) (to, last) = (from + heading * 7, heading);
            var path = CreatePath(0.8f, terminal, from, heading, to, last);
            if (!path.valid) continue;
            if (i % 2 == 0) Assert.Equal(7, path.length, 0.01f);
            path.Travel(0, out var position, out var direction);
            for (float distance = 0; distance < path.length; distance += 0.05f)
            {
                path.Travel(distance, out var nextPosition, out var nextDirection);
                Assert.InRange(Vector2.Distance(position, nextPosition), 0, 0.0502f);
                // A step of 0.05 on radius 0.8 turns the heading by 0.0625, so a kink exceeds
                // 0.07.
                Assert.InRange(Vector2.Distance(direction, nextDirection), 0, 0.07f);
                (position, direction) = (nextPosition, nextDirection);
            }
            // The last sample can lie up to 0.05 before the end.
            Assert.InRange(Vector2.Distance(position, new(to.X, to.Z)), 0, 0.06f);
            if (!terminal) Assert.InRange(Vector2.Distance(direction, new(last.X, last.Z)), 0, 0.08f);
        }

        Vector3 GetRandomPoint() => new(random.NextSingle() * 12, 0, random.NextSingle() * 12);
    }
}
