namespace Clv;

/// <summary>A page of text in the centre of the screen, such as the credits or the controls.</summary>
[Order(90)]
public class PopupWindow : VexelBehavior, IDismissable
{
    const int CreditsColumns = 50, CreditsRows = 18, RowsAround = 4;

    public static int popupQueue = 4500;
    public static bool paused;
    /// <summary>The popup that was opened last.</summary>
    public static PopupWindow popup;

    /// <summary>Name of the page in content/PopupText.xml.</summary>
    public string pageName;
    public bool centerText;
    /// <summary>The pause menu's submenu that opens again when the page closes; empty for none.</summary>
    public string pauseMenuReturnPoint = "";
    public string pageText;
    public TextWindow win;
    public bool closed;
    /// <summary>Whether the page has no button at its end.</summary>
    public bool closesOnAnyInput;
    bool opened;
    /// <summary>Shown at the bottom while the page continues below.</summary>
    BitmapText moreIndicator;

    // ---- available popups

    public static PopupWindow GetMeThatPopup(string name) => Templates.Create(name)?.Get<PopupWindow>();

    public static void ShowPressAnyButtonWindow() => Show("PressAnyButtonWindow");
    public static void ShowCreditsWindow() => Show("CreditsWindow_PC");
    public static void ShowMultiplayerWindow() => Show("MultiplayerWindow");
    public static void ShowControlsWindow() => Show("ControlsWindow_PC");
    public static void ShowControllerDisconnectedWindow() => Show("ControllerDisconnectedWindow");

    static void Show(string template)
    {
        SystemPopupMenus.popupMenu.OrNull()?.Exit();
        TestPopup(template);
    }

    public static void TestPopup(string name)
    {
        popup.OrNull()?.Close(true);
        Pause();
        popup = GetMeThatPopup(name);
    }

    public static void CloseCurrentPopup() => popup.OrNull()?.Close();

    public static void Pause()
    {
        paused = true;
        InputManager.Escape();
    }

    public static void Unpause()
    {
        paused = false;
        SystemPopupMenus.ReturnInput();
    }

    public string GetPage(string pageName)
    {
        string text = LocManager.main.FinalLocStringFixes(LocUtility.GetPage(pageName));
        return centerText ? $"<center>{text}</center>" : text;
    }

    // ---- lifecycle

    protected override void Create()
    {
        win = Get<TextWindow>();
        pageText = GetPage(pageName);
        FitToScreen();
        win.queue = popupQueue;
        // An opaque background, so that the scene does not show through the text.
        win.render.Materials[1].Set("_Plate", Resources.Find<Material>("MenuPlate").GetVector("_Plate"));
        win.disableWindowTrigger = win.area.alwaysScrollable = true;
        moreIndicator = (BitmapText)new Node("More", node) { layer = ScreenManager.layer }.Add(new BitmapText { text = DialogManager.DEFAULT_MORE_BUTTON_TEXT, anchor = Anchor.UpperCenter, enabled = false });
        moreIndicator.node.Add(new TextMeta { group = win.area.meta.group, queue = popupQueue });
    }

    void FitToScreen()
    {
        var language = LocManager.main.activeLanguage;
        bool isCredits = pageName.Contains("Credits");
        var area = win.area;
        int rows = (int)(View.height / area.glyph.Y) - RowsAround, preferredRows = isCredits ? CreditsRows : language.popupLineHeight;
        win.ignoreLocColumnWidth = isCredits;
        win.width = CreditsColumns + (isCredits ? 0 : language.popupColumnWidthAdjustment);
        win.height = Math.Min(rows, preferredRows);
        win.maxHeight = preferredRows;
        if (!area.reflow && area.lines.Count > win.height && (rows < preferredRows || area.width < win.width)) ReduceTextSize();
    }

    /// <summary>Reduces the text by one step, unless it has its minimum size.</summary>
    void ReduceTextSize()
    {
        var textMeta = win.area.meta;
        if (textMeta.adjustedScale == textMeta.data.minScale) return;
        textMeta.scale--;
        textMeta.ReInstall();
    }

    protected override void Start()
    {
        if (closed) return;
        win.Write(pageText + (closesOnAnyInput ? "" : $"\n\n<centerSymbol><link=*end>{DialogManager.DEFAULT_END_BUTTON_TEXT}</link></centerSymbol>"));
        win.Top();
        win.Open();
        opened = true;
        Layer.Increment(Layer.Popups);
        Gamepad.Add(this);
    }

    /// <summary>Only the first call has an effect.</summary>
    public void Close(bool immediate = false)
    {
        if (closed) return;
        closed = true;
        Unpause();
        if (opened)
        {
            win.Close();
            Layer.Decrement(Layer.Popups);
            Gamepad.Remove(this);
        }
        if (immediate || pauseMenuReturnPoint == "" || !VexelMenu.main.Exists()) return;
        VexelMenu.paused = true;
        var window = VexelMenu.main.window;
        if (!window.visible) return;
        var menu = window.menus.lookup[pauseMenuReturnPoint];
        menu.keepsValues = menu.keepsSelection;
        window.Enter(pauseMenuReturnPoint);
    }

    protected override void Update()
    {
        if (VexelMenu.paused || win.area.Response() != null) Close();
        if (closed && !win.render.enabled) node.Destroy();
    }

    protected override void LateUpdate()
    {
        FitToScreen();
        var area = win.area;
        // Leaves no empty rows below the text, even after the screen has grown.
        area.scroll = Math.Min(area.scroll, area.lines.Count - area.height);
        moreIndicator.enabled = win.opacity == 1 && hasMore;
        // Until the end of the page is visible, a press anywhere on it scrolls. Without a button, there is no link to press.
        area.linksAreSelectable = !hasMore && !closesOnAnyInput;
        moreIndicator.node.LocalPosition = area.node.LocalPosition + new Vector3(area.size.X / 2, area.glyph.Y * View.frag.Y / 3, 0);
        win.position = new Vector2(0.5f, 0.5f - (area.size.Y + 4 * area.glyph.Y / View.height) / 2);
    }

    protected override void OnDisabled()
    {
        if (!closed) Unpause();
    }

    // ---- input

    int IDismissable.dismissOrder => Layer.Popups * 1000;
    bool IDismissable.dismissPass => closed;

    bool IDismissable.Dismiss()
    {
        Close();
        return true;
    }

    bool hasMore => win.area.scroll < win.area.lines.Count - win.area.height;

    /// <summary>Scrolls to the next part of the page, or closes it at the end.</summary>
    public void ScrollOrClose()
    {
        if (hasMore) win.area.scroll += win.area.height - 1;
        else Close();
    }

    public void Press()
    {
        var text = win.area;
        // Includes the indicator below the text.
        Vector2 edge = 2 * text.glyph * View.frag, corner = new Vector2(text.node.Position.X, text.node.Position.Y) - edge;
        if (Rect.Between(corner, corner + text.size + 2 * edge).Contains(Pointer.position)) ScrollOrClose();
        else Close();
    }

    public void OnGamepadCancel() => Close();

    public void OnGamepadScroll(Vector2 dir)
    {
        if (dir.Y > 0) win.area.Up();
        else win.area.Down();
    }

    public void OnGamepadSelect(Vector2 dir)
    {
        if (dir.Y != 0) OnGamepadScroll(dir);
    }
}

/// <summary>Receives presses around a page's text, and on the text while its links can't be chosen.</summary>
public class OutsidePopupWindow : VexelBehavior
{
    public PopupWindow popup;

    protected override void Create() => popup = node.Parent.Get<PopupWindow>();

    public void OnPointerReleaseAsButton() => popup.Press();
    public void OnTap() => popup.Press();
}
