/*
 * Checks the conversion of a resolution to inches, with and without a reported density.
 */
using Clv;

namespace Tests.State;

public class DisplayTests
{
    [Theory]
    [InlineData(400, 5.85f, 2.7f, 400, false)]
    [InlineData(0, 5.578f, 3.138f, 419.5f, true)]
    public void DisplaySizeIsMeasuredInInches(float density, float width, float height, float dpi, bool usesFallback)
    {
        // 2340 / 400 gives 5.85 inches. Without a density, a 16:9 screen with a 6.4 inch diagonal
        // is assumed, and 2340 / 5.578 gives 419.5.
        var metrics = PhysicalDisplay.Measure(new(2340, 1080), density, 6.4f);
        Assert.Equal(new Vector3(width, height, dpi), new Vector3(metrics.Size, metrics.Dpi.X), (a, b) => Vector3.Distance(a, b) < 0.05f);
        Assert.Equal(usesFallback, metrics.UsesFallback);
    }
}
