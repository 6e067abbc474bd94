namespace Clv;

// The same questions in typed letters: content/Menus/DialMenu.json.
public partial class DududurOvod
{
    /// <summary>Between the menu and the edge of the picture, in pixels.</summary>
    const int margin = 16;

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
        // One may choose something else on the dial at any time.
        window.outside.min = window.outside.max = default;
    }

    protected override void Start()
    {
        foreach (var text in node.GetAllBelow<MenuText>())
            if (text.widgetName == "Title") text.text.align = Align.Center;
    }

    /// <summary>Beside the dial, and all of it in the picture.</summary>
    protected override void Update()
    {
        if (!window.visible) return;
        var half = window.trigger.GetSize() / 2 + margin * View.frag;
        window.position = Vector2.Clamp(new Vector2(0.5f) + CompassView.menuOffset / 2, Vector2.Min(half, new Vector2(0.5f)), Vector2.Max(Vector2.One - half, new Vector2(0.5f)));
    }
}
