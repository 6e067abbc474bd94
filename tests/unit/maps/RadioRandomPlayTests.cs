using Clv;

namespace Tests.Maps;

[Long]
public class RadioWanderTests : TapStage
{
    [Theory]
    [InlineData("Overworld", 11)]
    [InlineData("OverworldActTwo", 12)]
    [InlineData("OverworldActThree", 13)]
    [InlineData("Underworld", 14)]
    public void WithTheRadioOpenOneCanStillGoOn(string scene, int seed)
    {
        void Begin()
        {
            Come(scene);
            Radio.main.OpenWindow();
            if (!Radio.main.power) Radio.main.TogglePower();
        }

        Begin();
        TapAnywhere(seed, Begin);
        ExpectToGoOn();
    }
}
