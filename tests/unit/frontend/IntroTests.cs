/*
 * Runs an Intro with two slates in a stage built by hand and checks when it moves on, with and
 * without a key press.
 */
using Clv;

namespace Tests.Frontend;

public class IntroTests : TestStage
{
    [Theory]
    [InlineData(false, 11)]
    [InlineData(true, 3.75f)]
    public void KeyPressSpeedsUpIntro(bool pressesKey, float seconds)
    {
        // Any scene name leads to an empty scene, so "Next" needs no scene file.
        Stage.SceneSource = _ => () => { };
        Stage.Build(() =>
        {
            var slates = new Node("Pictures");
            new Node("Intro").Add(new Intro
            {
                slates = [new Node("One", slates), new Node("Two", slates)],
                blankLength = 1, fadeInSpeed = 1, pauseLength = 2, fadeOutSpeed = 1, endSpeed = 1,
                nextSceneName = "Next",
            });
        });
        Stage.Play(0.5f);
        Devices.GetKey(Key.A).Set(pressesKey);
        Stage.Play(0.05f);
        Devices.GetKey(Key.A).Set(false);
        // Together with the 0.55 seconds before, this stops 0.2 seconds before the expected
        // change, and the next 0.4 seconds end 0.2 after it: for 11, at 10.8 and 11.2.
        Stage.Play(seconds - 0.75f);
        string previousScene = Stage.SceneName;
        Stage.Play(0.4f);
        Stage.SceneSource = SceneFiles.GetBuilder;
        Assert.NotEqual("Next", previousScene);
        Assert.Equal("Next", Stage.SceneName);
    }
}
