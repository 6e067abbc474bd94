/*
 * Builds a form whose fields read the selected slot through delegates, so a new selectedSlot or
 * changed slot data appears in the menu after RefreshMenu. Titles, times and haveSave come from
 * the selector, which also clears saves. Starting and continuing both go through Continue, which
 * makes the form valid and has its onConfirm handler close the window. The save itself is loaded
 * by the form's onExit.
 */
namespace Clv;

/// <summary>The save slots in the Modern style: a menu that shows one slot at a time.</summary>
public class SaveSlotSelection_Modern : Behaviour
{
    public SaveSlotSelection selector;
    public MenuWindow menuWindow;
    public readonly string[] symbols = [Symbol.lookup["Notebook"], Symbol.lookup["Videotape"], Symbol.lookup["Audiotape"]];
    int selectedSlot;
    /// <summary>
    /// False until Continue runs. The form is not valid before that, and its onConfirm handler
    /// leaves the window open, so a confirmation that doesn't come from Continue has no effect
    /// here.
    /// </summary>
    bool canContinue;

    public Message _(string messageId) => selector._(messageId);
    public void RefreshMenu() => menuWindow.menuPage.Reload();

    protected override void Start()
    {
        selectedSlot = SaveSlotSelection.LastSlot;
        menuWindow = (MenuWindow)UIManager.main.ShowWindow(CreateForm());
        menuWindow.PlaceOverScene(0, 0.6f);
    }

    Form CreateForm()
    {
        var form = new Form { name = "slots", isRequired = true, getValid = () => canContinue };
        form.displayOptions.useDismissHotkey = false;
        form.fields.Add(new TextField
        {
            name = "symbol",
            isDynamic = true,
            getText = () => symbols[selectedSlot],
            displayOptions = new DisplayOptions
            {
                fontOverride = ModernUtility.GetSymbolFontAsset(),
                textScale = 4 * ModernSettings.symbolScale,
                textStyle = "center",
                bypassLocFeatures = true,
            },
        });
        form.fields.Add(new EnumField
        {
            name = "title",
            isDynamic = true,
            displayOptions = new DisplayOptions { centeredVerticalAlignment = true },
            getCount = () => 3,
            getSelectedIndex = () => selectedSlot,
            getIndexDisplayText = v => selector.titles[v],
            setSelectedIndex = v =>
            {
                selectedSlot = v;
                RefreshMenu();
            },
        });
        form.fields.Add(new TextField
        {
            name = "info",
            isDynamic = true,
            getText = () => selector.times[selectedSlot],
            displayOptions = new DisplayOptions { textStyle = "info-dim", textFilter = "lowercase" },
        });
        form.fields.Add(MenuUtility.dingbatDivider);
        // This field and the next exclude each other: an empty slot offers start, and a slot with
        // a save offers continue, with clear as the cancel choice.
        form.fields.Add(new ActionField
        {
            name = "start",
            isDynamic = true,
            getAvailable = () => !selector.haveSave[selectedSlot],
            getLabel = () => _("start"),
            action = () => Continue(form),
        });
        form.fields.Add(new ConfirmField
        {
            name = "continue",
            isDynamic = true,
            getAvailable = () => selector.haveSave[selectedSlot],
            getConfirmLabel = () => _("continue"),
            getCancelLabel = () => _("clear"),
            getCancelInteractable = () => selector.haveSave[selectedSlot],
            onConfirm = () => Continue(form),
            onCancel = AskToClear,
        });
        form.onConfirm += () =>
        {
            if (canContinue) menuWindow.Close(true);
        };
        form.onExit += () => SaveSlotSelection.LoadSave(selectedSlot);
        return form;
    }

    void Continue(Form form)
    {
        // Must be set first, since the handler behind onConfirm does nothing while it is false.
        canContinue = true;
        form.onConfirm();
    }

    void AskToClear() => UIManager.main.ShowPopup(_("confirm-clear").body, new PopupOptions
    {
        onConfirm = () =>
        {
            // Updates the selector's titles, times and haveSave, so the reload has to follow it.
            // The menu then offers start instead of continue.
            selector.ClearSave(selectedSlot);
            RefreshMenu();
        },
        onCancel = () => { },
        confirmText = _("clear").body,
        IsIrreversible = true,
    });
}
