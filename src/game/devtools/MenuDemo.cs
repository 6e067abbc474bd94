/*
 * Steps through nine menu pages in a coroutine, one per interval, and then shows two popups. It
 * runs once: at 2 seconds each, the popups follow after 18 and 20 seconds.
 */
namespace Clv;

/// <summary>Opens the pages of the menu and two popups, one after the other.</summary>
public class MenuDemo : Behaviour
{
    public float interval = 2;

    protected override void Start() => StartCoroutine(TurnPages());

    IEnumerator<Wait> TurnPages()
    {
        // The menu must exist by now, because its forms are read before the first page opens.
        var menu = MainMenu.main;
        Form[] pages = [menu.rootMenu, menu.optionsMenu, menu.textMenu, menu.audioMenu, menu.videoMenu, menu.controlsMenu, menu.loggingMenu, menu.loadMenu, menu.quitMenu];
        foreach (var page in pages)
        {
            menu.EnterMenu(page);
            yield return Wait.Seconds(interval);
        }
        MainMenu.Popup_Controls();
        yield return Wait.Seconds(interval);
        Popups_Misc.BadData_FailedRetry();
    }
}
