namespace Clv;

/// <summary>Definition of a menu row. Texts, conditions and options may come from a provider: "|Name" or "|Name:argument".</summary>
public class MenuWidgetData
{
    public const string TemplatePrefix = "Menu";

    /// <summary>Empty: same as <see cref="type"/>.</summary>
    public string name = "";
    /// <summary>Button, Close, Confirm, Divider, Enum, Image, Space, Text, Title, TitleWeaver or Toggle; empty for Space. The row is a copy of the template "Menu" + type.</summary>
    public string type = "";
    public string text = "", tid = "";
    /// <summary>Name of an image's texture.</summary>
    public string resource = "";
    /// <summary>Initial value of an enum (an index) or a toggle ("true").</summary>
    public string initial = "";
    /// <summary>The provider's method that is called when the player presses the row or changes its value: "|Name" or "|Name:argument".</summary>
    public string update = "";
    public string action = "";
    public string[] options = [];
    /// <summary>Script commands. A confirmation has one entry for yes and one for no.</summary>
    public string[] blocking = [];
    /// <summary>Red, green, blue and alpha.</summary>
    public float[] color = [];
    /// <summary>Size of an image, in columns and rows.</summary>
    public int[] size = [];
    /// <summary>Offset of an image, in pixels.</summary>
    public int[] offset = [];
    /// <summary>Whether changes only apply when the player leaves the menu.</summary>
    public bool delayed;
    /// <summary>Condition under which a toggle or an enum is disabled. Empty: never.</summary>
    public string locked = "";
    /// <summary>Condition under which the row is visible. Empty: always.</summary>
    public string condition = "";
    public bool wrapText;
    /// <summary>An image's textures for certain text sizes.</summary>
    public MenuSizeData[] sizes = [];

    public MenuWidget Instantiate(Menu parent)
    {
        if (string.IsNullOrEmpty(type)) name = type = "Space";
        else if (string.IsNullOrEmpty(name)) name = type;
        var widget = Create(parent, type, $"{parent.node.Children.Count:D3}_{name}");
        widget.Load(this);
        return widget;
    }

    public static MenuWidget Create(Menu parent, string type, string name)
    {
        var copy = Templates.Create(TemplatePrefix + type, parent.node) ?? throw new Menu.Exception($"Unknown menu row type \"{type}\"; MenuWidgetData.type lists the known ones");
        copy.name = name;
        return copy.Get<MenuWidget>();
    }
}

public class MenuSizeData
{
    /// <summary>Step of the text size.</summary>
    public int scale;
    public string resource = "";
}
