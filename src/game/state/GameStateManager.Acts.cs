namespace Clv;

public partial class GameStateManager
{
    /// <summary>Loaded once per run.</summary>
    public static Manifest manifest;

    public readonly Dictionary<Act, ActData> allActData = [];

    public ActData currentActData
    {
        get;
        set
        {
            field = value;
            // Parsed conditions refer to variables of the previous act.
            conditions.Clear();
        }
    }

    public static Manifest LoadManifest()
    {
        if (manifest != null) return manifest;
        manifest = Manifest.Load(Resources.Find<TextAsset>("Manifest"));
        manifest.Init();
        return manifest;
    }

    public static void LoadActData()
    {
        foreach (var act in LoadManifest().acts)
        {
            act.Init();
            main.allActData[act.GetEnum()] = act;
        }
        main.currentActData = main.allActData[main.currentAct];
    }

    /// <summary>Makes an act the current one, to which names without an act belong.</summary>
    internal static void EnterAct(ActData act)
    {
        main.currentAct = GetActByName(act.actName);
        main.currentActData = act;
    }

    public static Act GetActByName(string actName)
    {
        foreach (var (act, data) in main.allActData)
            if (data.actName == actName) return act;
        throw new KeyNotFoundException("Couldn't find any act named: " + actName);
    }

    public static string GetActName(Act act) => act switch
    {
        Act.ActOne => "one",
        Act.ActTwo => "two",
        Act.ActThree => "three",
        Act.ActFour => "four",
        Act.ActFive => "five",
        Act.GalleryHours => "gallery-hours",
        Act.ClosingTime => "closing-time",
        Act.CallsFromTheRiver => "calls-from-the-river",
        Act.VaZuzivoZeZazi => "va-zuzivo-ze-zazi",
        Act.TheLateBroadcast => "the-late-broadcast",
        Act.None => "none",
        _ => "",
    };

    public static Act GetNextAct() => main.currentActData.Next().GetEnum();
    public static string GetNextActName() => main.currentActData.Next().actName;

    /// <summary>Returns the title of a scene as the title card shows it: in capitals, one word per line unless "_" joins it to the next.</summary>
    public static string GetSceneTitleForLevelName(string levelName, bool loc)
    {
        string title = TextUtils.InterpolateGameVariables(manifest.GetScene(levelName).verboseSceneName, loc);
        return title.ToUpperInvariant().Replace(' ', '\n').Replace('_', ' ');
    }
}
