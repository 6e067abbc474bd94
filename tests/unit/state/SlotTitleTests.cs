/*
 * Checks the titles that describe a save slot or a scene to the player. Each test starts the
 * managers with Begin, stores progress in game variables, and compares the text built from them.
 * Tests that switch the language call ForceLoadData before reading any text, and set the language
 * back to English at the end because GameSettings is static.
 */
using Clv;
using static Clv.GameStateManager;

namespace Tests.State;

public class SlotTitleTests : StoryStage
{
    /// <summary>
    /// The act is an index into manifest.acts, not the numeral shown: 6 is "Gallery Hours", and
    /// once finished it gives "ACT II". Parts that cannot be resolved are left out, so scene "x"
    /// leaves only the act, and "Nowhere" drops only the scene name.
    /// </summary>
    [Theory]
    [InlineData("", "", "", false, "")]
    [InlineData("99", "", "", false, "")]
    [InlineData("1", "2", "GasStation", false, "ACT I, SCENE II\nThe Twelfth Car")]
    [InlineData("1", "2", "Nowhere", false, "ACT I, SCENE II")]
    [InlineData("2", "", "", false, "ACT II")]
    [InlineData("2", "x", "GasStation", false, "ACT II")]
    [InlineData("3", "4", "Bar", true, "END OF ACT III")]
    [InlineData("6", "", "", false, "Gallery Hours")]
    [InlineData("6", "", "", true, "ACT II")]
    [InlineData("10", "", "", true, "THE END")]
    public void SlotTitleDescribesProgress(string act, string scene, string sceneName, bool isFinished, string title)
    {
        Begin(Act.None);
        SetGameVar("none:save-act-number", act);
        SetGameVar("none:save-scene-number", scene);
        SetGameVar("none:save-scene-name", sceneName);
        // Parsing is limited to finished rows, whose act is a valid index. An empty act would
        // throw here.
        if (isFinished) SetGameVar($"{manifest.acts[int.Parse(act)].actName}:{manifest.acts[int.Parse(act)].finishedVar}", true);
        Assert.Equal(title, SaveGame.slot_0.GetSaveTitle(true));
        // The argument chooses between a line break and a colon before the scene name.
        if ((scene, sceneName) == ("2", "GasStation")) Assert.Equal("ACT I, SCENE II: The Twelfth Car", SaveGame.slot_0.GetSaveTitle(false));
        Assert.Equal("THE HARD\nWINTER", GetSceneTitleForLevelName("HardWinterWreck", true));
    }

    [Theory]
    [InlineData("german", "AKT IV", "XXI")]
    [InlineData("korean", "제4막", "21")]
    [InlineData("traditional chinese", "第四幕", "二十一")]
    public void ActNumbersFollowLanguage(string language, string title, string numeral)
    {
        Begin(Act.None);
        GameSettings.main.language = language;
        LocManager.main.ForceLoadData();
        SetGameVar("none:save-act-number", "4");
        Assert.Equal(title, SaveGame.slot_0.GetSaveTitle(true));
        Assert.Equal(numeral, LocUtility.GetNumeral(21));
        GameSettings.main.language = "english";
    }

    [Theory]
    [InlineData("english", "Good Reception", "Better Reception")]
    [InlineData("german", "Guter Empfang", "Besserer Empfang")]
    public void SceneTitleDependsOnStory(string language, string first, string second)
    {
        Begin(Act.ActOne);
        GameSettings.main.language = language;
        LocManager.main.ForceLoadData();
        var farm = manifest.GetScene("VorozedFarm");
        Assert.Equal(first, farm.InterpolatedVerboseSceneName());
        // The same scene object is asked again, so its title has to be worked out from the
        // variables on each call.
        SetGameVar("one:raverav-companion", true);
        Assert.Equal(second, farm.InterpolatedVerboseSceneName());
        GameSettings.main.language = "english";
    }
}
