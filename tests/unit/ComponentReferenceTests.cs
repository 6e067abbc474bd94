/*
 * Checks the text descriptions that ComponentReference.Find gives of components.
 */
using Clv;
using Xunit;

namespace Tests;

public class ComponentReferenceTests : TestStage
{
    [Fact]
    public void ComponentIsDescribedWithFieldsDefaultsAndSummaries()
    {
        string view = Assert.Single(ComponentReference.Find("CameraControl"), text => text.StartsWith("CameraControl\n"));
        Assert.Contains("fieldOfView: number = 30. Vertical, in degrees.", view);
        Assert.DoesNotContain("enabled", view);
    }

    /// <summary>
    /// ToList goes through all results, so a description that throws fails the test even if results
    /// are produced lazily.
    /// </summary>
    [Fact]
    public void EveryComponentCanBeDescribed() => Assert.NotEmpty(ComponentReference.Find("").ToList());
}
