namespace Clv.UI;

/// <summary>The Classic style shows its windows, popups and menu through components of its own, and nothing here.</summary>
public class UIManager_Classic : UIManager
{
    public override void Init() { }
    public override object ShowWindow(Form form) => null;
    public override void ShowMainMenu(Form form) { }
    public override bool isMainMenuOpen => false;

    public override Popup ShowPopup(Form form)
    {
        var popup = new Popup(form);
        popup.Resolve();
        return popup;
    }
}
