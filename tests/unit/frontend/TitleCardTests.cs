/*
 * Checks what title and end cards show, which chord they play and where they lead. The text tests
 * build a small scene around a single card and collect its lines frame by frame until the scene
 * changes, while the chord tests enter the real scenes. Both choose the destination through the
 * static sceneNameToLoad, which has to be set before the card's scene is entered and is cleared in
 * Dispose along with the scene source.
 */
using Clv;
using Tests.State;

namespace Tests.Frontend;

/// <summary>The texts of Classic title cards, and the chords of Modern ones.</summary>
public class TitleCardTests : StoryStage
{
    public override void Dispose()
    {
        Stage.SceneSource = SceneFiles.GetBuilder;
        GlobalPersistentState.sceneNameToLoad = null;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Returns the texts of a card, followed by the scene that it leads to.</summary>
    static string GetCardTexts(string scene, GameStateManager.Act act, ClassicCard card)
    {
        // Only the scene of the card is replaced. Other names still get their real scene, so that
        // the card can lead somewhere.
        Stage.SceneSource = name => name != scene ? SceneFiles.GetBuilder(name) : () =>
        {
            var managers = new Node("_Managers");
            managers.Add(new GameStateManager { currentAct = act, conditionExpansionsXmlFile = Resources.Find<TextAsset>("ConditionExpansions") });
            managers.Add<EventManager>();
            managers.Add<LocManager>();
            managers.Add<InputManager>();
            managers.Add<SceneChangeManager>();
            var node = new Node("Card");
            node.Add<Titler>();
            node.Add(card);
        };
        Stage.Enter(scene);
        var texts = new List<string>();
        // If the card never ends, the loop stops at 60 seconds and the result ends with the card's
        // own scene, which makes the comparison fail.
        while (Stage.SceneName == scene && Clock.Time < 60)
        {
            string shown = card.titler is { show: true } ? string.Join(" ", card.titler.lines.Select(line => line.text)) : "";
            // A text stays for many frames but is added once, as it is compared with the last one
            // collected. Hidden cards count as empty and are skipped.
            if (shown != "" && texts.LastOrDefault() != shown) texts.Add(shown);
            Stage.Step(1 / 60f);
        }
        // A null separator splits at white space, so line breaks and repeated spaces inside the
        // card texts become single spaces.
        return string.Join(' ', $"{string.Join(" ", texts)} {Stage.SceneName}".Replace("<old>", "").Replace("</old>", "").Split((char[])null, StringSplitOptions.RemoveEmptyEntries));
    }

    [Fact]
    public void EndCardShowsActNumberAndFinishesAct()
    {
        Assert.Equal("END OF ACT _iii_ Revidod", GetCardTexts("EndSceneAct3", GameStateManager.Act.ActThree, new EndSceneTitleText()));
        Assert.True(GameStateManager.CheckCondition("three:act-three-finished"));
    }

    [Fact]
    public void TitleCardShowsNumberAndNameOfScene()
    {
        (GlobalPersistentState.sceneNameToLoad, GlobalPersistentState.showTitles) = ("GasStation", true);
        // The card is built with Act.None, so the act number shown must follow from the scene to
        // load.
        Assert.Equal("ACT _i_ ----- SCENE _i_ THE TWELFTH CAR GasStation", GetCardTexts("TitleScene", GameStateManager.Act.None, new TitleText()));
    }

    /// <summary>The chord of the opening titles may still be playing.</summary>
    [Theory]
    [InlineData("GasStation", "ActChord1")]
    [InlineData("Bar", "ActChord3")]
    [InlineData("Riverworld", "ActChord4")]
    public void TitleCardPlaysChordOfAct(string scene, string chord)
    {
        (GlobalPersistentState.sceneNameToLoad, GlobalPersistentState.showTitles) = (scene, true);
        Stage.SceneSource = SceneFiles.GetBuilder;
        Stage.Enter("OpeningTitles");
        Stage.Play(0.5f);
        Stage.Enter("TitleScene");
        Stage.Play(0.5f);
        // Both chords have to be playing, the older one first, and no third one: entering the card
        // neither cuts off the opening chord nor starts the chord of another act.
        Assert.Equal(["TitleChord", chord], Stage.FindAll<PersistsUntilSilent>().Select(o => o.Get<SoundSource>()).Where(s => s.IsPlaying).Select(s => s.clip.name));
    }

    [Fact]
    public void ChordContinuesIntoNextScene()
    {
        (GlobalPersistentState.sceneNameToLoad, GlobalPersistentState.showTitles) = ("GasStation", true);
        Stage.SceneSource = SceneFiles.GetBuilder;
        Stage.Enter("TitleScene");
        Stage.Play(1);
        // The volume is sampled here and after each of the first 30 steps of the next scene. A
        // drop in any of these samples would remain as the minimum and differ from the setting.
        float minVolume = Listener.Volume;
        Assert.True(minVolume > 0);
        while (Stage.SceneName == "TitleScene" && Clock.Time < 60) Stage.Step();
        Assert.Equal("GasStation", Stage.SceneName);
        for (int i = 0; i < 30; i++)
        {
            Stage.Step();
            minVolume = MathF.Min(minVolume, Listener.Volume);
        }
        Assert.True(Stage.FindFirst<PersistsUntilSilent>().Get<SoundSource>().IsPlaying);
        Assert.Equal(GameSettings.main.volume, minVolume);
    }
}
