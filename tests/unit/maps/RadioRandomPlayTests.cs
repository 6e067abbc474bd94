/*
 * Opens the radio, switched on, in four overworld and underworld scenes, and checks that the game
 * still progresses after seeded random taps. Begin also serves TapRandomly as its callback.
 */
using Clv;

namespace Tests.Maps;

[LongRunning]
public class RadioRandomPlayTests : PlayerStage
{
    [Theory]
    [InlineData("Overworld", 11)]
    [InlineData("OverworldActTwo", 12)]
    [InlineData("OverworldActThree", 13)]
    [InlineData("Underworld", 14)]
    public void GameContinuesAfterRandomInputWithOpenRadio(string scene, int seed)
    {
        void Begin()
        {
            EnterScene(scene);
            Radio.main.OpenWindow();
            if (!Radio.main.power) Radio.main.TogglePower();
        }

        Begin();
        TapRandomly(seed, Begin);
        ExpectProgress();
    }
}
