/*
 * Moves the story into and out of acts by setting their variables, awarding trophies and then
 * handing over to SaveAndLoad. Starting an act wipes its old progress and leads through the title
 * card to its first scene. Finishing one marks it finished, chooses the act to offer next and
 * returns to the act selection. Interludes end through QuitInterlude, which joins the same path
 * unless the build is standalone.
 */
using Ziruvodo.Data;
using static Clv.GameStateManager;

namespace Clv;

// Starts and finishes acts and interludes.
public partial class SceneChangeManager
{
    /// <summary>
    /// The scene is checked before anything is changed, so a missing scene costs no progress. The
    /// started variable must be set after the reset, which would otherwise put it back to its
    /// default.
    /// </summary>
    public static void StartAct(string actName)
    {
        var act = manifest.GetAct(actName);
        if (!SceneExists(act.firstSceneName)) return;
        EnterAct(act);
        GlobalPersistentState.saveGame.ResetSaveDataForAct(actName);
        ZiruvodoData.ClearAct(actName);
        GlobalPersistentState.sceneNameToLoad = act.firstSceneName;
        GlobalPersistentState.showTitles = act.showInitialTitles;
        act.SetGameVar(act.startedVar, true);
        SaveAndLoad(TitleScene, act.firstSceneName);
    }

    /// <summary>
    /// Finds the act through the scene that is loaded now, so it must run before another scene is
    /// loaded.
    /// </summary>
    public static void FinishAct()
    {
        var act = manifest.GetAct(manifest.GetScene(Stage.SceneName).actName);
        EndActTrophy();
        AwardMissingTrophies();
        act.SetGameVar(act.finishedVar, true);
        // Act "five" has its own successor: the late broadcast if its condition holds, otherwise
        // act "one" again.
        SetGameVar("none:compass-section", act.actName != "five" ? GetNextActName() : CheckCondition("can-play-late-broadcast") ? "the-late-broadcast" : "one");
        SaveAndLoad(ActSelection);
    }

    /// <summary>
    /// The count for act 4 is raised before it is tested: going from 1 to 2 awards the "again"
    /// trophy in addition to the normal one. Other act numbers than 1 to 5 award nothing.
    /// </summary>
    public static void EndActTrophy()
    {
        int act = GetGameVar("act-number").ToInteger();
        if (act == 4) SetGameVar("none:act-4-complete-count", "+1");
        switch (act)
        {
            case 1: Trophies.AwardTrophy(Trophies.TrophyType.FINISH_ACT_1); break;
            case 2: Trophies.AwardTrophy(Trophies.TrophyType.FINISH_ACT_2); break;
            case 3: Trophies.AwardTrophy(Trophies.TrophyType.FINISH_ACT_3); break;
            case 4: Trophies.AwardTrophy(Trophies.TrophyType.FINISH_ACT_4); break;
            case 5: Trophies.AwardTrophy(Trophies.TrophyType.FINISH_ACT_5); break;
        }
        if (act == 4 && CheckCondition("none:act-4-complete-count>1")) Trophies.AwardTrophy(Trophies.TrophyType.FINISH_ACT_4_AGAIN);
    }

    public static void QuitInterlude()
    {
        int act = GameStateManager.main.currentActData.enumInteger;
        // Maps by distance from the first interlude: GalleryHours gives FINISH_GH, the next value
        // FINISH_CT. Both enums must therefore list the interludes in the same order.
        if (act is >= (int)Act.GalleryHours and <= (int)Act.TheLateBroadcast)
            Trophies.AwardTrophy(Trophies.TrophyType.FINISH_GH + act - (int)Act.GalleryHours);
        if (GlobalPersistentState.standaloneBuild) Quit();
        else FinishAct();
    }
}
