using Ziruvodo;

namespace Clv;

// Leaving the menu: to the desktop, to other scenes, to the inventory and to pages of text.
public partial class VexelMenu
{
    public void QuitToDesktop() => Quit(SceneChangeManager.Quit);
    /// <summary>To the act selection.</summary>
    public void QuitToMainMenu() => Quit(SceneChangeManager.QuitToCompass);

    void Quit(Action changeScene)
    {
        InputManager.Lock();
        GameStateManager.main.isMenuAvailable = false;
        window.Exit();
        StartCoroutine(TimeUtils.Delay(changeScene, 1));
    }

    /// <summary>Waits until the game is no longer paused, so the menu has to be closed as well.</summary>
    public void LoadSaveSelection() => SceneChangeManager.PausableLoadScene("SaveSlotSelection");

    public void QuitToLanguageChange()
    {
        SceneChangeManager.LoadScene("LanguageSelect", true);
        paused = false;
    }

    /// <summary>Without a demo this only closes the menu.</summary>
    public void RestartDemo()
    {
        SceneChangeManager.LoadScene("PSX_Zado_OpeningTitles", true);
        paused = false;
    }

    public void OpenZiruvodo()
    {
        paused = false;
        ZiruvodoUtility.viewer?.Open();
    }

    public void ShowCredits() => Show(PopupWindow.ShowCreditsWindow);
    public void ShowControls() => Show(PopupWindow.ShowControlsWindow);
    public void ShowMultiplayer() => Show(PopupWindow.ShowMultiplayerWindow);

    /// <summary>Shows the page after the menu has closed, because an open menu would close it at once. The page reopens the menu by itself.</summary>
    void Show(Action page)
    {
        for (var menu = window.menu; menu.Exists(); menu = menu.parent) menu.keepsSelection = true;
        paused = false;
        StartCoroutine(TimeUtils.DelayOneFrame(page));
    }
}
