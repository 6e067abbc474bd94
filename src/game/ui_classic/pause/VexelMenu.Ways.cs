using Ziruvodo;

namespace Clv;

// Where one goes from the menu.
public partial class VexelMenu
{
    public void QuitToDesktop() => Quit(SceneChangeManager.Quit);
    /// <summary>To the choice of acts.</summary>
    public void QuitToMainMenu() => Quit(SceneChangeManager.QuitToCompass);

    void Quit(Action go)
    {
        InputManager.Lock();
        GameStateManager.main.isMenuAvailable = false;
        window.Exit();
        StartCoroutine(TimeUtils.Delay(go, 1));
    }

    /// <summary>Waits until the game is no longer paused: whoever asks for it closes the menu as well.</summary>
    public void LoadSaveSelection() => SceneChangeManager.PausableLoadScene("SaveSlotSelection");

    public void QuitToLanguageChange()
    {
        SceneChangeManager.LoadScene("LanguageSelect", true);
        paused = false;
    }

    /// <summary>Where there is no demo, only the menu goes.</summary>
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

    /// <summary>A page would close at once while the menu is open. It leads back here by itself.</summary>
    void Show(Action page)
    {
        for (var menu = window.menu; menu.Exists(); menu = menu.parent) menu.resumes = true;
        paused = false;
        StartCoroutine(TimeUtils.DelayOneFrame(page));
    }
}
