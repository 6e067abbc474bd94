using MenuWindow = Clv.UI.Classic.MenuWindow;

namespace Clv;

/// <summary>A Classic menu for trying things out: remembers the selected values, and opens again when it is closed.</summary>
public class ClassicMenuDemo : VexelBehavior
{
    public string firstMenu = "Rows";
    readonly Dictionary<string, string> values = [];
    MenuWindow window;

    protected override void Create()
    {
        window = Get<MenuWindow>();
        window.Register(this);
    }

    protected override void Update()
    {
        if (!window.visible && window.visibility == 0) window.Enter(firstMenu);
    }

    [Menu.Method] public string[] Choices(string name) => LocManager.main.GetEnumStrings(name);
    [Menu.Method] public string Chosen(string name) => values.GetValueOrDefault(name, "false");
    [Menu.Method] public void Choose(string name, string value) => values[name] = value;
}
