/*
 * Connects the menu to the Classic window and keeps the menus of both styles in place. Create
 * calls FindWindow once, and Update calls PlaceWindow each frame, so the position follows a change
 * of the window's format. The static methods give the menu its texts by message key.
 */
namespace Clv;

// The menus in the Classic style, from content/Menus/DialMenu.json.
public partial class DududurOvod
{
    public UI.Classic.MenuWindow window;

    [Menu.Method]
    public static string Label(string action) => _("action:" + action);

    [Menu.Method]
    public static string Prompt(string name) => _("prompt:" + name);

    [Menu.Method]
    public static string Answer(string name) => _("label:" + name);

    void FindWindow()
    {
        window = Get<UI.Classic.MenuWindow>();
        window.Register(this);
        window.escapeScene = false;
        window.ClosedByPressOutside += point => StartCoroutine(ChoosePressedAct(point));
    }

    protected override void Start()
    {
        foreach (var text in node.GetAllInChildren<MenuText>())
            if (text.widgetName == "Title") text.text.align = Align.Center;
    }

    /// <summary>Places the menu beside the dial, or below it in portrait format.</summary>
    void PlaceWindow()
    {
        // This position has its centre at 0.5 and counts in whole screens, hence the half offset:
        // 0.72 becomes 0.5 + 0.36 = 0.86.
        if (window.visible) window.position = new Vector2(0.5f) + CompassView.MenuOffset / 2;
        if (shownWindow.Exists()) shownWindow.layout.normalizedOffset = CompassView.MenuOffset;
    }
}
