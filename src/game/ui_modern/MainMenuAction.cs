namespace Clv.UI.Modern;

/// <summary>Opens the main menu.</summary>
public class MainMenuAction : OnscreenAction
{
    public static MainMenuAction instance;
    public static MainMenuAction CreateInstance() => instance.OrNull() ?? (instance = Create("MainMenuAction", Layer.MainMenu).Add<MainMenuAction>());

    public override string symbolName => "MainMenu";
    public override bool isAvailable => GameSettings.Exists && GameSettings.main.onscreenMainMenuButton && MainMenu.isAvailable && !MainMenu.main.isOpened;
    public override void TriggerAction() => MainMenu.main.Open();
    public override Vector2 GetPlacementVector() => GetMainMenuPlacement();

    /// <summary>Returns the corner for the menu button: an upper one opposite the player's hand, unless <see cref="ModernSettings"/> requires a side, as it does by default. Beside a conversation, it is a corner that the window leaves free.</summary>
    public static Vector2 GetMainMenuPlacement()
    {
        bool isRight = ModernSettings.handedness != Handedness.Left;
        if (ModernSettings.compactMenuOppositeDialog) isRight = !isRight;
        if (ModernSettings.compactMenuRightRequired) isRight = true;
        if (ModernSettings.compactMenuLeftRequired) isRight = false;
        float y = 1;
        if (Layer.IsPresent(Layer.Dialog) && DialogWindow.GetInstance() is { } dialog)
        {
            var placement = dialog.layout.placementVector;
            if (placement.X != 0) isRight = placement.X < 0;
            if (placement.Y > 0) y = 0;
        }
        return new Vector2(isRight ? 1 : 0, y);
    }
}

/// <summary>Opens and closes the debug bar. The button is on the other side than the menu button.</summary>
public class DebugBarAction : OnscreenAction
{
    public static DebugBarAction instance;
    public static DebugBarAction CreateInstance() => instance.OrNull() ?? (instance = Create("DebugBarAction", Layer.Default).Add<DebugBarAction>());

    public override string symbolName => "Debug";
    public override bool isAvailable => DebugManager.Debug;
    public override void TriggerAction() => DebugCommands.ToggleDebugBar();
    public override Vector2 GetPlacementVector() => MainMenuAction.GetMainMenuPlacement() is var menu ? new Vector2(1 - menu.X, menu.Y) : default;
}
