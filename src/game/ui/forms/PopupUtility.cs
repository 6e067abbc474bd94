/*
 * Builds the form behind a popup from a text and a PopupOptions object. CreatePopupForm adds the
 * text, brings in AddButtons only when an option concerns a button, and connects the closing
 * handler; showing the form is left to the caller.
 */
namespace Clv.UI;

public static class PopupUtility
{
    /// <summary>Creates a form with a text and the buttons that the options require.</summary>
    public static Form CreatePopupForm(string text, PopupOptions options = null)
    {
        options ??= new PopupOptions();
        var form = new Form { name = options.name ?? "Popup", displayOptions = options.displayOptions, selectedIndex = options.IsIrreversible ? 1 : 0 };
        if (options.validate != null) form.getValid = () => options.validate();
        form.fields.Add(new TextField { getText = () => text, displayOptions = options.displayOptions });
        // One of these four is enough to get buttons. With none of them set, the form holds only
        // the text.
        if (options.onConfirm != null || options.onCancel != null || options.confirmText != null || options.cancelText != null) AddButtons(form, options);
        form.onExit += options.onClose;
        return form;
    }

    static void AddButtons(Form form, PopupOptions options)
    {
        Message confirm = options.confirmText ?? Message.Get("Popups_Misc/label:confirm").body;
        Message cancel = options.cancelText ?? Message.Get("Popups_Misc/label:cancel").body;
        form.onConfirm += options.onConfirm;
        form.onCancel += options.onCancel;
        form.fields.Add(new DividerField { name = "---" });
        // The cancel button appears when either option is set, so even an empty onCancel handler
        // is enough to offer it.
        if (options.onCancel == null && options.cancelText == null) form.fields.Add(new ActionField { getLabel = () => confirm, action = () => form.onConfirm() });
        else
            form.fields.Add(new ConfirmField
            {
                getConfirmLabel = () => confirm,
                getCancelLabel = () => cancel,
                onConfirm = () => form.onConfirm(),
                onCancel = () => form.onCancel(),
            });
    }
}
