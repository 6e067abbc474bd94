using Clv;

namespace Tests.Interaction;

public class NoodleTests : TestStage
{
    static Noodle Way(float radius, bool terminal, Vector3 from, Vector3 heading, Vector3 to, Vector3 last)
    {
        var way = new Noodle(radius, terminal);
        way.FromVectors(from, heading, to, last);
        way.Resolve();
        return way;
    }

    [Fact]
    public void StraightAheadAndAboutTurn()
    {
        var ahead = Way(1, false, default, Axis.Forward, new(0, 0, 10), Axis.Forward);
        Assert.Equal(10, ahead.length, 0.001f);
        Assert.Equal(5, ahead.Travel(5, out var place, out var heading), 0.001f);
        Assert.True(Vector2.Distance(place, new(0, 5)) < 0.001f && Vector2.Distance(heading, new(0, 1)) < 0.001f);
        Assert.Equal(-1, ahead.Travel(-1, out _, out _));

        var back = Way(2, false, default, Axis.Forward, new(6, 0, 0), -Axis.Forward);
        Assert.Equal((back.c1, 2 * MathF.PI + 2), (back.path, back.length), (a, b) => a.Item1 == b.Item1 && MathF.Abs(a.Item2 - b.Item2) < 0.001f);
        Assert.Equal(6 * MathF.PI + 10, back.c2.length, 0.001f);
    }

    /// <summary>Every path must be continuous from start to end, and a path straight ahead must not contain a loop.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryWayIsSoftAndEndsWhereItShould(bool terminal)
    {
        var random = new Random(1);
        for (int i = 0; i < 500; i++)
        {
            Vector3 from = Any(), heading = Rotations.FromAxisAngle(Axis.Up, random.NextSingle() * 360).Rotate(Axis.Forward), to = Any(), last = Rotations.FromAxisAngle(Axis.Up, random.NextSingle() * 360).Rotate(Axis.Forward);
            if (i % 2 == 0) (to, last) = (from + heading * 7, heading);
            var way = Way(0.8f, terminal, from, heading, to, last);
            if (!way.valid) continue;
            if (i % 2 == 0) Assert.Equal(7, way.length, 0.01f);
            way.Travel(0, out var place, out var looks);
            for (float gone = 0; gone < way.length; gone += 0.05f)
            {
                way.Travel(gone, out var next, out var then);
                Assert.InRange(Vector2.Distance(place, next), 0, 0.0502f);
                Assert.InRange(Vector2.Distance(looks, then), 0, 0.07f);
                (place, looks) = (next, then);
            }
            Assert.InRange(Vector2.Distance(place, new(to.X, to.Z)), 0, 0.06f);
            if (!terminal) Assert.InRange(Vector2.Distance(looks, new(last.X, last.Z)), 0, 0.08f);
        }

        Vector3 Any() => new(random.NextSingle() * 12, 0, random.NextSingle() * 12);
    }
}
