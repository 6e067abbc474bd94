namespace Clv;

/// <summary>Turns the pages of the menu by itself.</summary>
public class MenuDemo : Behaviour
{
    public float every = 2;

    protected override void Start() => Run(TurnPages());

    IEnumerator<Wait> TurnPages()
    {
        var menu = MainMenu.main;
        Form[] pages = [menu.rootMenu, menu.optionsMenu, menu.textMenu, menu.audioMenu, menu.videoMenu, menu.controlsMenu, menu.loggingMenu, menu.loadMenu, menu.quitMenu];
        foreach (var page in pages)
        {
            menu.EnterMenu(page);
            yield return Wait.Seconds(every);
        }
        MainMenu.Popup_Controls();
        yield return Wait.Seconds(every);
        Popups_Misc.BadData_FailedRetry();
    }
}
