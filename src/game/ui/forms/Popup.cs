namespace Clv.UI;

/// <summary>A form above all windows and menus, such as a question.</summary>
public class Popup
{
    public readonly Form form;
    public bool isClosed { get; protected set; } = true;
    public bool wasCanceled { get; protected set; }
    public bool wasConfirmed { get; protected set; }

    public Popup(Form form)
    {
        this.form = form;
        Init();
    }

    public Popup(string text, PopupOptions options) : this(PopupUtility.CreatePopupForm(text, options)) { }

    public virtual void Init()
    {
        isClosed = true;
        form.onConfirm += OnConfirm;
        form.onCancel += OnCancel;
    }

    /// <summary>Marks the popup as answered without showing it, for the style that has no such popups.</summary>
    public virtual void Resolve() => isClosed = wasCanceled = wasConfirmed = true;

    public virtual void Open()
    {
        if (!isClosed) return;
        isClosed = false;
        form.onEnter();
    }

    public virtual void Close()
    {
        if (isClosed || !form.isValid) return;
        form.onExit();
        isClosed = true;
    }

    public virtual void OnConfirm()
    {
        if (form.isValid) wasConfirmed = true;
        Close();
    }

    public virtual void OnCancel()
    {
        if (form.isValid) wasCanceled = true;
        Close();
    }
}

public class PopupOptions
{
    /// <summary>The popup stays open while this returns false.</summary>
    public Func<bool> validate;
    public Action onConfirm, onCancel;
    /// <summary>Called after the popup has disappeared.</summary>
    public Action onClose;
    public string name, confirmText, cancelText;
    /// <summary>Whether the action cannot be undone. Cancel is preselected then, so that pressing twice does not confirm.</summary>
    public bool IsIrreversible;
    public DisplayOptions displayOptions = new() { textStyle = "center" };
}
