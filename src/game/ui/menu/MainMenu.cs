namespace Clv.UI;

/// <summary>The pause and options menu: a small tree of forms, one of them on screen.</summary>
public partial class MainMenu : VexelBehavior
{
    public static MainMenu main;
    public static bool isAvailable => main.Exists();
    public bool isOpened => UIManager.main.Exists() && UIManager.main.isMainMenuOpen;

    public void Init() => main = this;
    public void Open() { }
    public void EscapeMenu() { }
    public void ClearMenus() { }
    public void OpenZiruvodo() { }
}
