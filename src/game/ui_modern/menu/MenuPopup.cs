namespace Clv.UI.Modern;

/// <summary>A popup in its own menu window.</summary>
public class MenuPopup : Popup
{
    public MenuWindow menuWindow;

    public MenuPopup(Form form) : base(form) { }
    public MenuPopup(string text, PopupOptions options) : base(text, options) { }

    public override void Init()
    {
        base.Init();
        menuWindow = MenuWindow.Create(form.name ?? "Popup", Layer.Popups);
        menuWindow.onDismiss += () => form.onCancel();
        menuWindow.DisplayForm(form);
    }

    // The window calls onEnter and onExit of the form when it appears and after it has disappeared.
    public override void Open()
    {
        if (!isClosed) return;
        isClosed = false;
        menuWindow.SetVisibleState(true, false, true);
    }

    /// <summary>The popup counts as open until its window has disappeared.</summary>
    public override void Close()
    {
        if (isClosed || !form.isValid) return;
        // Only the first answer counts.
        menuWindow.SetMenuPageInteractiveState(false);
        menuWindow.CloseAndRemove(() => isClosed = true, true);
    }
}
