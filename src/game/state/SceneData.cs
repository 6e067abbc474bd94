namespace Clv;

/// <summary>A scene of an act.</summary>
public class SceneData
{
    public string actName = "";
    public string sceneName = "";
    /// <summary>The title. A "_" keeps two words on one line.</summary>
    public string verboseSceneName = "";
    public string tid = "";
    /// <summary>Whether the scene begins with a title card and is counted.</summary>
    public bool showTitles;
    /// <summary>Whether the game is saved on the way to this scene and on arrival, so that it can be resumed there.</summary>
    public bool saveSceneName = true;

    /// <summary>Returns the title on one line, in the player's language.</summary>
    public string InterpolatedVerboseSceneName()
        => TextUtils.InterpolateGameVariables(LocManager.main.Loc(verboseSceneName, tid), true).Replace('_', ' ');
}
