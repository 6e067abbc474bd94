namespace Clv;

/// <summary>One menu: its rows from top to bottom, and what happens when it comes and goes.</summary>
public class MenuData
{
    /// <summary>Windows enter it by this name.</summary>
    public string name = "";
    public string title = "", title_tid = "";
    /// <summary>Where one gets back to; a top menu has none.</summary>
    public string parent = "";
    /// <summary>A template that is a complete menu, instead of title and rows.</summary>
    public string resource = "";
    /// <summary>Ends with a row that goes back.</summary>
    public bool close;
    /// <summary>The player may leave by the cancel button, or by pressing beside the window.</summary>
    public bool playerCanDismiss = true;
    /// <summary>Calls of providers, "|Name" or "|Name:argument", and lines of a script.</summary>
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
        var copy = Templates.Make(resource) ?? throw new Menu.Exception($"\"{name}\" needs the template \"{resource}\"");
        copy.name = name;
        var menu = copy.Get<Menu>();
        menu.Load(this);
        return menu;
    }
}
