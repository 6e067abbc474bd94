namespace Clv;

/// <summary>Definition of a menu: its rows from top to bottom, and what runs when it is entered and left.</summary>
public class MenuData
{
    /// <summary>Identifies the menu within its window.</summary>
    public string name = "";
    public string title = "", title_tid = "";
    /// <summary>Name of the menu to return to; empty for a top-level menu.</summary>
    public string parent = "";
    /// <summary>Name of a template that contains the complete menu. <see cref="title"/>, <see cref="widgets"/> and <see cref="close"/> are then ignored.</summary>
    public string resource = "";
    /// <summary>Whether the menu ends with a <see cref="MenuClose"/> row.</summary>
    public bool close;
    /// <summary>Whether the player may leave the menu with the gamepad's Cancel button or by pressing outside the window.</summary>
    public bool playerCanDismiss = true;
    /// <summary>Provider methods, "|Name" or "|Name:argument", and script commands that run when the menu is entered and left.</summary>
    public string[] enter = [], exit = [];
    public MenuWidgetData[] widgets = [];

    public Menu Instantiate()
    {
        if (!string.IsNullOrEmpty(resource)) return FromTemplate();
        var menu = new Node(name) { layer = ScreenManager.layer }.Add<Menu>();
        var rows = new List<MenuWidget>();
        if (!string.IsNullOrEmpty(title)) rows.AddRange([MenuTitle.Create(menu, LocManager.main.Loc(title, title_tid)), MenuDivider.Create(menu)]);
        foreach (var widget in widgets) rows.Add(widget.Instantiate(menu));
        if (close) rows.AddRange([MenuDivider.Create(menu), MenuClose.Create(menu)]);
        menu.widgets = [.. rows];
        menu.Load(this);
        return menu;
    }

    Menu FromTemplate()
    {
        var copy = Templates.Create(resource) ?? throw new Menu.Exception($"Menu \"{name}\": there is no template \"{resource}\"");
        copy.name = name;
        var menu = copy.Get<Menu>();
        menu.Load(this);
        return menu;
    }
}
