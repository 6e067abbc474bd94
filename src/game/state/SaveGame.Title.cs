using System.Globalization;
using Ziruvodo.Data;

namespace Clv;

// The title of a slot, and the scene in which it is resumed.
public partial class SaveGame
{
    /// <summary>Only correct for the active slot, because conditions are checked there. Empty if the save names no act.</summary>
    public string GetSaveTitle(bool multiLine)
    {
        var acts = GameStateManager.manifest.acts;
        if (!TryReadNumber("none:save-act-number", out int number) || number < 0 || number >= acts.Length) return "";
        var act = acts[number];
        if (GameStateManager.CheckCondition($"{act.actName}:{act.finishedVar}")) return number switch
        {
            > 9 => LocManager.main.Loc("THE END", "the_end"),
            // After an interlude, the next act is offered.
            > 5 => FillActNumber(LocManager.main.Loc("ACT ${actNumber}", "MiscStringTids.json|42"), number - 4),
            _ => FillActNumber(LocManager.main.Loc("END OF ACT ${actNumber}", "MiscStringTids.json|63"), number),
        };
        if (number > 5) return LocManager.main.Loc(act.verboseActName, act.tid);
        if (!TryReadNumber("none:save-scene-number", out int sceneNumber)) return FillActNumber(LocManager.main.Loc("ACT ${actNumber}", "MiscStringTids.json|42"), number);
        var scene = GameStateManager.manifest.GetScene(GetGameVar("none:save-scene-name").stringValue);
        string title = scene == null || multiLine
            ? LocManager.main.Loc("ACT ${actNumber}, SCENE ${sceneNumber}", "MiscStringTids.json|39")
            : LocManager.main.Loc("ACT ${actNumber}, SCENE ${sceneNumber}: ${sceneTitle}", "MiscStringTids.json|43");
        if (scene != null && multiLine) title += "\n${sceneTitle}";
        return FillActNumber(title, number)
            .Replace("${sceneNumber}", LocUtility.GetNumeral(sceneNumber))
            .Replace("${sceneTitle}", scene?.InterpolatedVerboseSceneName());
    }

    /// <summary>Reads a number. False if the slot has none, or a damaged one.</summary>
    bool TryReadNumber(string variable, out int number) =>
        int.TryParse(GetGameVar(variable).stringValue, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    static string FillActNumber(string title, int act) => title.Replace("${actNumber}", LocUtility.GetNumeral(act));

    /// <summary>Makes the slot the active one and resumes it: in the current scene of an act in progress, or otherwise in the act selection.</summary>
    public void LoadLastPlayLocation()
    {
        InputManager.Lock();
        GlobalPersistentState.saveSlot = slot;
        ZiruvodoData.Load(true);
        if (!GetGameVar("none:blank").ToBoolean() && FindCurrentScene() is { } scene) SceneChangeManager.TravelToScene(scene, idempotent: true);
        else SceneChangeManager.PausableLoadScene("Revidod");
    }

    string FindCurrentScene()
    {
        if (!GameStateManager.manifest.actLookup.TryGetValue(GetGameVar("none:compass-section").stringValue, out var act)) return null;
        if (act.actName == "none" || !act.Started() || act.Finished()) return null;
        string scene = act.GetGameVar("current-scene-name").stringValue;
        return GameStateManager.manifest.GetScene(scene) != null && Stage.HasScene(scene) ? scene : null;
    }
}
