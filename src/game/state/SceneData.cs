namespace Clv;

/// <summary>One scene of an act.</summary>
public class SceneData
{
    public string actName = "";
    public string sceneName = "";
    /// <summary>The title; a "_" keeps two words on one line.</summary>
    public string verboseSceneName = "";
    public string tid = "";
    /// <summary>A title card comes first, and the scene counts.</summary>
    public bool showTitles;
    /// <summary>Travelling here is remembered and saved.</summary>
    public bool saveSceneName = true;

    /// <summary>The title on one line, in the player's language.</summary>
    public string InterpolatedVerboseSceneName()
        => TextUtils.InterpolateGameVariables(LocManager.main.Loc(verboseSceneName, tid), true).Replace('_', ' ');
}
