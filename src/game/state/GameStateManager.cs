namespace Clv;

/// <summary>The story state of a scene: variables, conditions, acts, saving.</summary>
[Order(-80)]
public partial class GameStateManager : VexelBehavior
{
    public enum Act
    {
        ActOne, ActTwo, ActThree, ActFour, ActFive,
        GalleryHours, ClosingTime, CallsFromTheRiver, VaZuzivoZeZazi, TheLateBroadcast,
        None,
    }

    public static GameStateManager main;
    public const string dateFormat = "yyyyMMddHHmmss";

    public Act currentAct = Act.None;
    /// <summary>A debug bookmark whose variables hold from the scene's start.</summary>
    public TextAsset bookmarkFile;
    public TextAsset conditionExpansionsXmlFile;
    public bool enableMenu = true;
    /// <summary>The documents may be opened from the menu.</summary>
    public bool enableZiruvodo;
    public bool enableOverlay = true;
    public bool enableViewbox = true;
    public bool canLoadInMenu = true;

    public bool isMenuAvailable = true;
    public bool sceneInteractable = true;
    public bool suppressSave;

    /// <summary>True while the menu, a popup or the documents are open. Time itself goes on.</summary>
    public static bool paused => false;

    /// <summary>Locks everything before the game is left. The next scene undoes it.</summary>
    public static void Lockdown() { }
    public static void SetBlankScreen(bool state) { }
}
