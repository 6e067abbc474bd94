/*
 * Checks number helpers: interpolation, angles, modulo, number text, movement towards a target and
 * repeating noise. The movement helpers keep their speed in a ref argument, so a test calls them
 * once for each simulated frame with the same variable. Their end state is compared exactly,
 * because loops such as those here wait for the target with a plain comparison.
 */
using Clv;

namespace Tests.Core;

public class MathsTests : TestStage
{
    static void AssertClose(float expected, float actual) => Assert.Equal(expected, actual, 0.0001f);

    [Fact]
    public void LerpCurvesGiveExpectedValues()
    {
        AssertClose(5, Lerp.Linear(0, 10, 5, 0, 10));
        // The last two arguments are the range of the third, which is clamped to it: 99 gives the
        // end value, and -1 in the next case gives the start value.
        AssertClose(10, Lerp.Linear(0, 10, 99, 0, 10));
        AssertClose(0, Lerp.EaseInOut(0, 10, -1, 0, 1));
        // 0.7071 is sin(45°) and 0.2929 is 1 - cos(45°), so half-way through EaseIn is ahead of a
        // straight line and EaseOut is behind it.
        AssertClose(0.7071f, Lerp.EaseIn(0, 1, 0.5f));
        AssertClose(0.2929f, Lerp.EaseOut(0, 1, 0.5f));
        AssertClose(0.2929f, Lerp.ByType(Lerp.LerpType.EaseOut, 0, 1, 0.5f));
    }

    [Theory]
    [InlineData(190, -170)]
    [InlineData(180, 180)]
    [InlineData(-90, -90)]
    public void DeflectionAngleIsBetweenMinus180And180(float degrees, float expected) => AssertClose(expected, Maths.DeflectionAngle(degrees));

    /// <summary>
    /// From 350 to 10 the short way leads up through 360, and the result goes on to 370 instead of
    /// wrapping. Direction -1 forces the long way down. In the last case only 0.05 is left of a
    /// step of 5, so the target itself is returned.
    /// </summary>
    [Theory]
    [InlineData(350, 10, 5, 0, 355)]
    [InlineData(350, 10, 30, 0, 370)]
    [InlineData(350, 10, 5, -1, 345)]
    [InlineData(10, 350, 5, 0, 5)]
    [InlineData(10, 10.05f, 5, 0, 10.05f)]
    public void RotationTakesShortestPathUnlessDirectionIsGiven(float a, float b, float max, int direction, float expected) =>
        AssertClose(expected, Maths.RotateTowards(a, b, max, direction, 0.1f));

    /// <summary>
    /// A divisor of 0 returns the number unchanged. For int.MinValue the remainder is -8, and -8 +
    /// 10 = 2.
    /// </summary>
    [Theory]
    [InlineData(-1, 10, 9)]
    [InlineData(7, -3, 1)]
    [InlineData(5, 0, 5)]
    [InlineData(int.MinValue, 10, 2)]
    public void ModIsNeverNegative(int a, int b, int expected) => Assert.Equal(expected, Maths.Mod(a, b));

    [Fact]
    public void NumbersIgnoreSystemCulture()
    {
        var originalCulture = System.Globalization.CultureInfo.CurrentCulture;
        // German swaps the roles of comma and point, so a conversion that followed the current
        // culture would give other results.
        System.Globalization.CultureInfo.CurrentCulture = new("de-DE");
        Assert.Equal(1234.5f, Maths.ToFloat(" 1,234.5 "));
        Assert.Equal(0, Maths.ToFloat(null));
        Assert.Throws<FormatException>(() => Maths.ToFloat(""));
        // Seven significant digits are kept, so 1234567.9 is rounded to 1234568.
        Assert.Equal(["0.1", "0.3333333", "1E-05", "1234568"], new[] { 0.1f, 1 / 3f, 0.00001f, 1234567.9f }.Select(Maths.ToStringInvariant));
        System.Globalization.CultureInfo.CurrentCulture = originalCulture;
    }

    [Fact]
    public void AccelerationStopsExactlyAtTarget()
    {
        float value = 0, speed = 0, maxSpeed = 0;
        // The frame limit ends the loop if the target is never hit exactly, and the check after it
        // then fails.
        for (int frame = 0; frame < 1000 && value != 10; frame++)
        {
            value = Maths.AccelerateTowards(value, 10, ref speed, 4, 2, 1f / 60);
            maxSpeed = MathF.Max(maxSpeed, speed);
        }
        Assert.Equal((10, 0), (value, speed));
        // Reaching speed 2 takes 2² / (2 * 4) = 0.5 units, so the distance of 10 is long enough to
        // show the limit.
        AssertClose(2, maxSpeed);

        var position = Vector3.Zero;
        // The starting velocity points sideways and must be cancelled as well.
        var velocity = new Vector3(0, 3, 0);
        for (int frame = 0; frame < 3000 && position != Axis.Right; frame++) position = Maths.AccelerateTowards(position, Axis.Right, ref velocity, 8);
        Assert.Equal((Axis.Right, Vector3.Zero), (position, velocity));

        // Also from a position that differs only by rounding.
        Assert.Equal(1, Maths.AccelerateTowards(1.0000001f, 1, ref speed, 4));
    }

    [Fact]
    public void ZeroTimeStepChangesNothing()
    {
        float speed = 1;
        var velocity = Axis.Right;
        Assert.Equal(3, Maths.AccelerateTowards(3, 10, ref speed, 4, 2, 1, 0));
        Assert.Equal(Axis.Up, Maths.AccelerateTowards(Axis.Up, Axis.Right, ref velocity, 4, 2, 1, 0));
    }

    [Fact]
    public void SpringSnapsToTarget()
    {
        float value = 0, speed = 0;
        // A damped spring alone only comes closer and closer. After 200 frames, about 3.3 seconds,
        // value and speed must be exact.
        for (int frame = 0; frame < 200; frame++) value = Maths.SmoothDampSnap(value, 1, ref speed, 0.1f, deltaTime: 1f / 60);
        Assert.Equal((1, 0), (value, speed));
    }

    [Fact]
    public void NoiseInterpolatesSamplesAndRepeats()
    {
        var noise = new Noise1(10);
        // Ten samples cover the range 0 to 1, so 0.05 lies half-way between samples 0 and 1.
        // Beyond the range the noise repeats, and index -1 wraps to 9.
        AssertClose((noise.Sample(0) + noise.Sample(1)) / 2, noise.Linear(0.05f));
        AssertClose(noise.Cubic(0.25f), noise.Cubic(1.25f));
        AssertClose(noise.Sample(9), noise.Sample(-1));
        var flat = new Noise2(4);
        // With 4 samples on each axis, 0.25 and 0.5 fall exactly on samples 1 and 2, where nothing
        // is left to interpolate.
        AssertClose(flat.Sample(1, 2), flat.Cosine(0.25f, 0.5f));
        var deep = new Noise3(4);
        AssertClose(deep.Sample(1, 2, 3), deep.Cubic(0.25f, 0.5f, 0.75f));
    }
}
