namespace Clv;

/// <summary>Definition of a window's menus, as written in a folder Menus, in NAME.json.</summary>
public class MenuGroupData
{
    public string name = "";
    public MenuData[] menus = [];

    public static MenuGroupData Load(string json) => Load(new TextAsset("menu", json));
    public static MenuGroupData Load(TextAsset file) => Json.Read<MenuGroupData>(file);

    /// <summary>Creates the menus. If two have the same name, the later one is used.</summary>
    public MenuGroup Instantiate()
    {
        var group = new Node(name) { layer = ScreenManager.layer }.Add<MenuGroup>();
        foreach (var data in menus)
        {
            var menu = data.Instantiate();
            menu.node.SetParent(group.node, false);
            group.lookup[data.name] = menu;
        }
        foreach (var data in menus)
            if (!string.IsNullOrEmpty(data.parent)) group.lookup[data.name].parent = group.lookup[data.parent];
        return group;
    }
}
