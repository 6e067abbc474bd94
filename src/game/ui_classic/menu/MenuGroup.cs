namespace Clv;

/// <summary>The menus of one window, by name.</summary>
public class MenuGroup : VexelBehavior
{
    const float DepthOffset = -0.1f;

    public UI.Classic.MenuWindow window;
    public Dictionary<string, Menu> lookup = [];

    public void Attach(UI.Classic.MenuWindow w)
    {
        window = w;
        node.SetParent(w.node, false);
        node.LocalPosition = new Vector3(0, 0, DepthOffset);
        foreach (var menu in lookup.Values)
        {
            menu.window = w;
            menu.Layout();
        }
    }
}

/// <summary>The area outside a menu's window. Pressing it goes back, if the menu allows that.</summary>
public class MenuOutside : VexelBehavior
{
    public UI.Classic.MenuWindow window;

    protected override void Create() => window = node.Parent.Get<UI.Classic.MenuWindow>();

    public void OnPointerReleaseAsButton() => Leave();
    public void OnTap() => Leave();

    void Leave()
    {
        if (!window.menu.Exists() || !window.menu.playerCanDismiss || !window.AcceptsInputFor(window.menu) || window.PointerHasStayedSinceResize) return;
        window.Escape();
        if (!window.visible) window.ClosedByPressOutside(Pointer.position);
    }
}

/// <summary>Does nothing: a <see cref="PopupWindow"/> shows the controls.</summary>
public class ShowControlsWindow : VexelBehavior
{
    public static void Show() { }
}
