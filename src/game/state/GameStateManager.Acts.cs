namespace Clv;

public partial class GameStateManager
{
    public static Manifest manifest;

    public ActData currentActData;
    public readonly Dictionary<Act, ActData> allActData = [];

    public static void LoadActData() { }
    public static Act GetActByName(string actName) => Act.None;
    public static string GetActName(Act act) => "";
    public static Act GetNextAct() => main.currentActData.Next().GetEnum();
    public static string GetNextActName() => main.currentActData.Next().actName;
    /// <summary>The title of a scene as its card shows it, a word or joined words on each line.</summary>
    public static string GetSceneTitleForLevelName(string levelName, bool loc) => "";
}
