namespace Clv;

/// <summary>One row of a menu. Texts, conditions and choices may be calls of a provider: "|Name" or "|Name:argument".</summary>
public class MenuWidgetData
{
    public const string templatePrefix = "Menu";

    /// <summary>A name of its own only matters where scripts or clips look for the row.</summary>
    public string name = "";
    /// <summary>Button, Close, Confirm, Divider, Enum, Image, Space, Text, Title or Toggle: the template "Menu" + type.</summary>
    public string type = "";
    public string text = "", tid = "";
    /// <summary>An image's picture.</summary>
    public string resource = "";
    /// <summary>What an enumeration (an index) or a toggle ("true") shows at first.</summary>
    public string initial = "";
    /// <summary>Called with the new value.</summary>
    public string update = "";
    public string action = "";
    public string[] options = [];
    /// <summary>Lines of a script; a confirmation has one for yes and one for no.</summary>
    public string[] blocking = [];
    /// <summary>Red, green, blue and alpha.</summary>
    public float[] color = [];
    /// <summary>Of an image, in columns and rows.</summary>
    public int[] size = [];
    /// <summary>Of an image, in pixels.</summary>
    public int[] offset = [];
    /// <summary>What the player chooses happens when he leaves the menu.</summary>
    public bool delayed;
    /// <summary>Conditions: while they hold, or do not, the row is dimmed and silent, or not there.</summary>
    public string locked = "", condition = "";
    public bool wrapText;
    /// <summary>An image's pictures for other sizes of the text.</summary>
    public MenuSizeData[] sizes = [];

    public MenuWidget Instantiate(Menu parent)
    {
        if (string.IsNullOrEmpty(type)) name = type = "Space";
        else if (string.IsNullOrEmpty(name)) name = type;
        var widget = Make(parent, type, $"{parent.node.Children.Count:D3}_{name}");
        widget.Load(this);
        return widget;
    }

    /// <summary>A new row of a kind at the end of a menu.</summary>
    public static MenuWidget Make(Menu parent, string type, string name)
    {
        var copy = Templates.Make(templatePrefix + type, parent.node) ?? throw new Menu.Exception($"Menus have no rows of the kind \"{type}\"");
        copy.name = name;
        return copy.Get<MenuWidget>();
    }
}

public class MenuSizeData
{
    /// <summary>A step of the text size.</summary>
    public int scale;
    public string resource = "";
}
