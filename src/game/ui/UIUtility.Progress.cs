/*
 * Builds a popup form that polls a progress delegate and reports how the task ended. The form's
 * onUpdate copies the progress into captured locals, which the fields read through their
 * delegates. Buttons and automatic completion set a flag and raise the form's confirm or cancel
 * event; the popup closes in response, and onExit turns the flag into the caller's callbacks.
 */
namespace Clv.UI;

public static partial class UIUtility
{
    /// <summary>Shows the progress of a task in a popup. The player can cancel the task if there is an <paramref name="onCancel"/>. At completion the popup closes by itself or, if there is an <paramref name="onContinue"/>, when the player confirms.</summary>
    public static Popup ShowProgressInfo(FloatOutput progress, Func<float, Message> info = null, Action onComplete = null, Action onContinue = null, Action onCancel = null,
        Message? continueLabel = null, Message? cancelLabel = null, bool allowDismiss = false)
    {
        // Starts below 0 so that a first progress of 0 counts as a change and fetches the info
        // text; getProgress shows it as 0.
        float current = -1;
        Message message = "";
        bool isContinueChosen = false, isCancelChosen = false;
        // Dismissal counts as cancellation, so without an onCancel the form stays required even if
        // allowDismiss is true.
        var form = new Form { name = "Progress", isRequired = !(allowDismiss && onCancel != null) };
        form.displayOptions.useDismissHotkey = allowDismiss;

        form.fields.Add(new ProgressField
        {
            name = "progress",
            getProgress = () => MathF.Max(current, 0),
            getComplete = () => current >= 1,
            onComplete = () =>
            {
                if (onContinue == null) Continue();
            },
        });
        if (info != null) form.fields.Add(new TextField { name = "label", getText = () => message, isDynamic = true, displayOptions = new DisplayOptions { textStyle = "info" } });
        AddButtons();

        form.onDismiss += () => isCancelChosen = true;
        form.onUpdate += () =>
        {
            float newProgress = progress();
            if (newProgress == current) return;
            current = newProgress;
            if (info != null) message = info(newProgress);
            form.RefreshView();
        };
        form.onExit += () =>
        {
            if (isContinueChosen)
            {
                onContinue?.Invoke();
                onComplete?.Invoke();
            }
            if (isCancelChosen) onCancel?.Invoke();
        };
        return UIManager.main.ShowPopup(form);

        void Continue()
        {
            // The flag must be set first: form.onConfirm closes the popup, and onExit may read the
            // flag before that call returns.
            isContinueChosen = true;
            form.onConfirm();
        }

        void Cancel()
        {
            isCancelChosen = true;
            form.onCancel();
        }

        void AddButtons()
        {
            // Both texts are looked up even if no button is shown, unless the caller supplies
            // them.
            Message confirm = continueLabel ?? Message.Get("Popups_Misc/label:confirm"), cancel = cancelLabel ?? Message.Get("Popups_Misc/label:cancel");
            if (onContinue != null && onCancel != null)
                form.fields.Add(new ConfirmField { getConfirmLabel = () => confirm, getCancelLabel = () => cancel, getConfirmInteractable = () => current >= 1, onConfirm = Continue, onCancel = Cancel });
            else if (onContinue != null) form.fields.Add(new ActionField { getLabel = () => confirm, getInteractable = () => current >= 1, action = Continue });
            else if (onCancel != null) form.fields.Add(new ActionField { getLabel = () => cancel, action = Cancel });
        }
    }
}
