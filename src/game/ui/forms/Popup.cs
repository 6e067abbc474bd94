namespace Clv.UI;

/// <summary>A small form above everything else, which asks the player to confirm, cancel or wait.</summary>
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

    /// <summary>Done with at once, where no popup can be shown.</summary>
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
    /// <summary>While it answers false the popup refuses to close.</summary>
    public Func<bool> validate;
    public Action onConfirm, onCancel;
    /// <summary>When the popup has gone.</summary>
    public Action onClose;
    public string name, confirmText, cancelText;
    /// <summary>What it asks about cannot be had back: nobody says yes by pressing twice.</summary>
    public bool isIrreversible;
    public DisplayOptions displayOptions = new() { textStyle = "center" };
}
