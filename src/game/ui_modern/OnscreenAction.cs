namespace Clv.UI.Modern;

/// <summary>A button in a corner of the screen, for fingers.</summary>
public abstract class OnscreenAction : Behaviour
{
}

/// <summary>Opens the main menu.</summary>
public class MainMenuAction : OnscreenAction
{
    public static MainMenuAction instance;
    public static MainMenuAction CreateInstance() => instance;
}

/// <summary>Opens the developers' bar.</summary>
public class DebugBarAction : OnscreenAction
{
    public static DebugBarAction instance;
    public static DebugBarAction CreateInstance() => instance;
}
