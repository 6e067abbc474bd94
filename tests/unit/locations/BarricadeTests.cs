/*
 * Plays the Barricade scene without any input and checks that it runs on into UnderworldActThree
 * by itself, and that its horses don't move in unison.
 */
using Clv;

namespace Tests.Locations;

public class BarricadeTests : PlayerStage
{
    [Fact]
    public void BarricadeLeadsToUndergroundMapWithoutInput()
    {
        EnterScene("Barricade");
        var staging = Stage.FindAll<BarricadeStaging>()[0];
        // The tilt makes the later check meaningful: the rotation can only be zero at the end if
        // the staging has set it.
        staging.motorcycleBody.LocalEuler = new Vector3(0, 0, 40);
        Stage.Play(24);
        Assert.Equal(Vector3.Zero, staging.motorcycleBody.LocalEuler);
        Assert.Equal(("Barricade", false, true), (Stage.SceneName, staging.sceneFinished, InputManager.main.locked));
        Assert.True(WaitFor(() => Stage.SceneName == "UnderworldActThree", 8));
        Assert.True(GameStateManager.CheckCondition("three:underworld-visited"));
        Stage.Play(5);
        Assert.Equal(("UnderworldActThree", false), (Stage.SceneName, InputManager.main.locked));
    }

    [Fact]
    public void HorsesStartTheirIdleClipsAtDifferentTimes()
    {
        EnterScene("Barricade");
        Stage.Play(6);
        // Times are compared to a tenth of a second, so four distinct values mean that the
        // difference would be visible.
        var idleTimes = Stage.FindAll<BarricadeHorse>().Select(horse => MathF.Round(horse.idle.Time, 1)).ToList();
        Assert.Equal(4, idleTimes.Distinct().Count());
    }
}
