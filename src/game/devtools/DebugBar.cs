/*
 * Builds a row of debug buttons in the upper left corner and, below it, the one panel that may be
 * open. Create lays out the row once, from the fixed commands and one switch per panel.
 * TogglePanel only changes panelCurrent and leaves the drawing to Refresh, which recolours the row
 * and builds the open panel anew. Refresh is also handed to each button as its second click
 * handler, so a click first runs the action and then shows its result. The visible flag is static
 * and outlives the nodes, while Get creates a new bar once main no longer exists.
 */
namespace Clv;

/// <summary>The debug bar: a row of buttons above everything else, and the panel that one of them has opened.</summary>
public partial class DebugBar : VexelBehavior
{
    const int CanvasOrder = 1000;
    const float Gap = 4, ColumnWidth = 300;
    static readonly Colour panelColour = new(0.03f, 0.04f, 0.07f, 0.92f);

    /// <summary>Kept when the scene changes.</summary>
    public static bool visible;
    public static DebugBar main;

    /// <summary>A list below the bar. Its entries are requested again after each click.</summary>
    sealed record Panel(string Name, Func<string> Title, Func<IEnumerable<DebugEntry>> Entries);

    /// <summary>
    /// The entries of the row, kept because each holds the text that Refresh recolours. The entries
    /// of a panel are not kept.
    /// </summary>
    readonly List<DebugEntry> buttons = [];
    Panel[] panels;
    /// <summary>
    /// Null while no panel is open.
    /// </summary>
    Panel panelCurrent;
    Node row, list;

    /// <summary>Returns the debug bar of the scene, and creates it on first use.</summary>
    public static DebugBar Get()
        => main.Exists() ? main : new Node("DebugBar", LayerUtility.GetCanvas("_Canvas_Debug", CanvasOrder).node.Find("Region")).Add<DebugBar>();

    protected override void Create()
    {
        main = this;
        node.Add(new Rectangle { anchorMin = new(0, 1), anchorMax = new(0, 1), pivot = new(0, 1), sizeDelta = Vector2.Zero });
        // Scales the whole bar, so the sizes below are in units before scaling. With a
        // physicalScale of 2, the factor is 3.5 in the compact layout and 2.5 otherwise.
        node.LocalScale = new Vector3((ModernSettings.useCompactLayout ? 1.75f : 1.25f) * ModernSettings.physicalScale);
        panels =
        [
            new("Logging", () => "Log channels", GetLogSwitches),
            new("Bookmarks", () => BookmarkPath, GetBookmarkEntries),
            new("Wildcard", () => "Actions of this scene", GetSceneActions),
        ];
        buttons.AddRange(Commands);
        // Needs the panels from above. The state of each switch is read from panelCurrent, so
        // opening one panel turns the switch of another off without further work.
        buttons.AddRange(panels.Select(panel => new DebugEntry(panel.Name, () => TogglePanel(panel.Name), () => panelCurrent == panel)));
        row = CreatePanelNode("Buttons", 0);
        // x is the left edge of the next button. Widths of 60 and 50 move it from 4 to 68 and then
        // to 122, which already includes the right margin and so is the width of the row.
        float x = Gap;
        foreach (var button in buttons) x += button.AddTo(row, new Vector2(x, -Gap), Refresh) + Gap;
        row.Get<Rectangle>().sizeDelta = new Vector2(x, DebugEntry.Height + 2 * Gap);
        // Subscribed only after the loop, because Refresh recolours each button's text, and that
        // text does not exist before AddTo has run.
        DebugManager.main.actionsUpdated += Refresh;
        RestoreVisibility();
    }

    /// <summary>
    /// Each read creates new entries without a text. Create therefore reads this once and stores
    /// the result.
    /// </summary>
    static IEnumerable<DebugEntry> Commands =>
    [
        new("Info", DebugCommands.ToggleInfo, () => DebugInfo.visible),
        new("Fast", DebugCommands.ToggleFastForward, () => Clock.Scale > 1),
        new("Slow", DebugCommands.ToggleSloMo, () => Clock.Scale < 1),
        new("Mute", DebugCommands.ToggleMute, () => GameSettings.main.volume == 0),
        new("Pixels", DebugCommands.ToggleDownsample, () => GameSettings.main.downsample),
        new("Sync", DebugCommands.CycleVsync, () => GameSettings.main.vSyncCount > 0),
        new("Skip conversation", DebugCommands.ToggleSkip),
        new("Reload", DebugCommands.ReloadScene),
        new("Save", DebugCommands.SaveGameState),
        new("Documents", DebugCommands.UnlockZiruvodo),
        new("Last act", DebugCommands.UnlockZavaz),
    ];

    /// <summary>
    /// The top is an offset from the upper edge of the bar, negative for downwards. The node has no
    /// size until the caller has placed its content and sets sizeDelta.
    /// </summary>
    Node CreatePanelNode(string name, float top)
    {
        var panelNode = new Node(name, node);
        panelNode.Add(new Rectangle { anchorMin = new(0, 1), anchorMax = new(0, 1), pivot = new(0, 1), sizeDelta = Vector2.Zero, anchoredPosition = new(0, top) });
        panelNode.Add(new Image { colour = panelColour });
        return panelNode;
    }

    public void Toggle()
    {
        visible = !visible;
        RestoreVisibility();
    }

    public void RestoreVisibility() => node.IsActive = visible;

    /// <summary>Opens a panel, or closes it if it is open. At most one panel is open.</summary>
    public void TogglePanel(string name)
    {
        var panel = Array.Find(panels, p => p.Name == name);
        // An unknown name gives null here and so closes whatever panel is open.
        panelCurrent = panelCurrent == panel ? null : panel;
        Refresh();
    }

    void Refresh()
    {
        foreach (var button in buttons) button.Refresh();
        if (list.Exists())
        {
            // After a click in a panel, this list contains the very button that was clicked.
            // Hiding it first keeps it from showing beside its replacement, even if the node is
            // removed later.
            list.IsActive = false;
            list.Destroy();
        }
        list = null;
        if (panelCurrent == null) return;
        // Gives -34 - 12 = -46: the row is 42 high, and one gap of 4 separates it from the panel.
        list = CreatePanelNode(panelCurrent.Name, -DebugEntry.Height - 3 * Gap);
        var title = new Node("Title", list);
        // The width is stretched to that of the list, less 16 on either side.
        title.Add(new Rectangle { anchorMin = new(0, 1), anchorMax = new(1, 1), pivot = new(0.5f, 1), sizeDelta = new(-8 * Gap, DebugEntry.Height) });
        title.Add(new SdfText { text = panelCurrent.Title(), size = 18, alignVertical = AlignVertical.Middle, colour = ColorTheme.tertiary });

        // Two columns. The left one gets the extra entry of an odd number.
        var entries = panelCurrent.Entries().ToList();
        // Rounds up, so 5 entries give 3 rows. Entry 3 then has column 3 / 3 = 1 and row 3 % 3 =
        // 0, which puts it at (308, -38). Without entries, rows is 0, but the loop that divides by
        // it does not run.
        int rows = (entries.Count + 1) / 2;
        float step = DebugEntry.Height + Gap;
        for (int i = 0; i < entries.Count; i++)
            entries[i].AddTo(list, new Vector2(Gap + i / rows * (ColumnWidth + Gap), -(i % rows + 1) * step), Refresh, ColumnWidth);
        // One step more than the rows leaves space for the title. Three rows give 612 x 152.
        list.Get<Rectangle>().sizeDelta = new Vector2(2 * ColumnWidth + 3 * Gap, (rows + 1) * step);
    }

    // ---- panel entries

    static IEnumerable<DebugEntry> GetLogSwitches() => Enum.GetValues<DebugMask>()
        .Select(channel => new DebugEntry(channel.ToString(), () => DebugManager.SetLoggingMask(DebugManager.GetLoggingMask() ^ (int)channel), () => (DebugManager.GetLoggingMask() & (int)channel) != 0))
        .Prepend(new DebugEntry("Write to the log", DebugManager.ToggleLogging, DebugManager.LoggingEnabled))
        .Concat([
            new("Show notes", () => DebugLog.info = !DebugLog.info, () => DebugLog.info),
            new("Show warnings", () => DebugLog.warnings = !DebugLog.warnings, () => DebugLog.warnings),
            new("Show errors", () => DebugLog.errors = !DebugLog.errors, () => DebugLog.errors),
            new("Clear the overlay", DebugLog.Clear),
        ]);

    /// <summary>
    /// Only actions marked as toggles get a state function. The others pass null, which makes them
    /// plain buttons.
    /// </summary>
    static IEnumerable<DebugEntry> GetSceneActions() => DebugManager.main.actions.Values
        .Select(action => new DebugEntry(action.name, action.action, action.toggle ? () => action.state : null));
}
