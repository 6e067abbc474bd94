namespace Clv.UI.Modern;

/// <summary>A popup in a menu window of its own.</summary>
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

    // The window tells the form when it comes and when it has gone.
    public override void Open()
    {
        if (!isClosed) return;
        isClosed = false;
        menuWindow.SetVisibleState(true, false, true);
    }

    /// <summary>It counts as open until the window is gone.</summary>
    public override void Close()
    {
        if (isClosed || !form.isValid) return;
        // One answer is enough.
        menuWindow.SetMenuPageInteractiveState(false);
        menuWindow.CloseAndRemove(() => isClosed = true, true);
    }
}
