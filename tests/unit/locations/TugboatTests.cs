using Clv;

namespace Tests.Locations;

public class TugboatTests : TapStage
{
    const string Aboard = "four:tugboat-woke=true+four:tugboat-vignette=Grove";

    static TugboatCameraRig Rig => TugboatCameraRig.main;
    static TugboatStaging Staging => TugboatStaging.main;

    static void Side(string side)
    {
        GameStateManager.SetGameVar("temp:tugboat-side", side);
        EventManager.TriggerEvent("tugboat-side-changed");
    }

    [Theory]
    [InlineData("any", 0.4f, -2, 2.1f, -2)]
    [InlineData("any", -9, 3.9f, -2.1f, 3.9f)]
    [InlineData("any", 0, 20, 0, 7)]
    [InlineData("any", 0, -20, 0, -7)]
    [InlineData("any", 3, 7, 1.4849f, 6.1213f)]
    [InlineData("port", 3, 20, -2.1f, 20)]
    [InlineData("starboard", -3, 0, 2.1f, 0)]
    [InlineData("astern", -3, 0, -2.1f, 0)]
    public void WhoeverPointsAnywhereMeansTheLineOfTheDeck(string side, float x, float z, float onX, float onZ)
    {
        Come("Tugboat", Aboard);
        Side(side);
        var found = Rig.Clamp(new Vector3(x, 5, z));
        Assert.Equal(new Vector3(onX, 5, onZ), found, (a, b) => Vector3.Distance(a, b) < 0.001f);
    }
}
