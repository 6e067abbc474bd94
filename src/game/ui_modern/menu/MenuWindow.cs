namespace Clv.UI.Modern;

public enum MenuWindowFormat { Centered, AnchoredSide, AnchoredLengthwise }

public class MenuWindowOptions
{
    public MenuWindowFormat regularFormat, compactFormat;
}

/// <summary>Shows a form: menus, pages of options, popups.</summary>
public class MenuWindow : Window
{
    public MenuWindowOptions options = new();
    public int layer = Layer.Windows;
    public Action onDismiss = () => { };

    public static MenuWindow Create(string name, int layer) => new Node(name, LayerUtility.GetLayerCanvas(layer).node.Find("Region")).Add<MenuWindow>();
    public void DisplayForm(Form form) { }
    public void ApplyOptions(MenuWindowOptions options) { }
}
