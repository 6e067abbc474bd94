/*
 * Defines the rows of a form mainly as delegates, through which a view reads and changes values
 * that live elsewhere. Form.Load has each field store its initial value, and Form.Reset has it
 * write that value back through the setter. Toggle, number and enum fields keep such a snapshot;
 * the others only run their callbacks. The default delegates do nothing or return a plain value,
 * so a field sets only those it needs.
 */
namespace Clv.UI;

/// <summary>One row of a form, independent of how it is drawn.</summary>
public class FormField
{
    public string name;
    public bool isDeferred;
    /// <summary>Whether the size depends on the state, so that each refresh needs a new layout.</summary>
    public bool isDynamic;
    public DisplayOptions displayOptions = new();
    public Action onStoreInitial = () => { }, onLoadInitial = () => { }, onRefreshView = () => { };
    public MessageOutput getLabel = () => default;
    public BoolOutput getAvailable = () => true, getInteractable = () => true;
    /// <summary>Returns the state that the field shows, if it can also change outside the form. A change reloads this field only; the player's changes to other fields remain.</summary>
    public Func<object> getSource = () => null;
    /// <summary>
    /// By default these ignore the value: after isInteractable = false, the getter still returns
    /// true unless a setter changes what it reads.
    /// </summary>
    public BoolInput setAvailable = _ => { }, setInteractable = _ => { };

    public Message label => getLabel();
    public bool isAvailable { get => getAvailable(); set => setAvailable(value); }
    public bool isInteractable { get => getInteractable(); set => setInteractable(value); }

    public virtual void RefreshView() => onRefreshView();
    public virtual void StoreInitial() => onStoreInitial();
    public virtual void LoadInitial() => onLoadInitial();
}

public class ActionField : FormField
{
    public Action action = () => { };
}

/// <summary>
/// Adds nothing but its type. A test for ActionField matches it too, so code that tells them apart
/// must test for DismissField first.
/// </summary>
public class DismissField : ActionField;

public class TextField : FormField
{
    public MessageOutput getText = () => default;
    public MessageInput setText = _ => { };
    public Message text { get => getText(); set => setText(value); }
}

public class TitleField : TextField;

public class SpaceField : TextField
{
    public bool isFlexible;
    public FloatOutput getHeightFactor = () => 0, getFlexibleHeight = () => 1;
    public float heightFactor => getHeightFactor();
    public float flexibleHeight => getFlexibleHeight();
}

public class ToggleField : FormField
{
    public BoolOutput getState = () => false;
    public BoolInput setState = _ => { };
    public bool initialState;
    public bool state { get => getState(); set => setState(value); }

    public override void StoreInitial()
    {
        initialState = state;
        base.StoreInitial();
    }

    public override void LoadInitial()
    {
        // Restoring goes through setState, so its side effects run again, and onLoadInitial runs
        // after it. Without an earlier StoreInitial this writes false.
        state = initialState;
        base.LoadInitial();
    }
}

public class NumberField : FormField
{
    /// <summary>
    /// The range is not enforced here: value = 1.5 reaches setValue as 1.5 even if maxValue is 1.
    /// </summary>
    public float minValue, maxValue = 1, step;
    public FloatOutput getValue = () => 0;
    public FloatInput setValue = _ => { };
    public float initialValue;
    public float value { get => getValue(); set => setValue(value); }

    public override void StoreInitial()
    {
        initialValue = value;
        base.StoreInitial();
    }

    public override void LoadInitial()
    {
        value = initialValue;
        base.LoadInitial();
    }
}

public class EnumField : FormField
{
    /// <summary>
    /// By default count is 0 while the selected index is also 0, so check count before using the
    /// index.
    /// </summary>
    public IntOutput getCount = () => 0, getSelectedIndex = () => 0;
    public IntInput setSelectedIndex = _ => { };
    public Func<int, Message> getIndexDisplayText = _ => default;
    public int initialSelectedIndex;
    public int count => getCount();
    public int selectedIndex { get => getSelectedIndex(); set => setSelectedIndex(value); }

    public override void StoreInitial()
    {
        initialSelectedIndex = selectedIndex;
        base.StoreInitial();
    }

    public override void LoadInitial()
    {
        selectedIndex = initialSelectedIndex;
        base.LoadInitial();
    }
}

public class ConfirmField : FormField
{
    public MessageOutput getConfirmLabel = () => default, getCancelLabel = () => default;
    public BoolOutput getConfirmInteractable = () => true, getCancelInteractable = () => true;
    public BoolInput setConfirmInteractable = _ => { }, setCancelInteractable = _ => { };
    /// <summary>
    /// Separate from the form's actions of the same names: to close a popup, these have to call
    /// form.onConfirm or form.onCancel, as the progress popup does.
    /// </summary>
    public Action onConfirm = () => { }, onCancel = () => { };
    public Message confirmLabel => getConfirmLabel();
    public Message cancelLabel => getCancelLabel();
    public bool isConfirmInteractable { get => getConfirmInteractable(); set => setConfirmInteractable(value); }
    public bool isCancelInteractable { get => getCancelInteractable(); set => setCancelInteractable(value); }
}

public class DividerField : FormField
{
    public bool isRepeating = true;
    public string pattern = "—", patternLeft = "", patternRight = "";
    public Colour patternColor = ColorTheme.primary.Faded(0.1f);
}

/// <summary>
/// Completion has its own delegate and is not derived from progress, so the caller chooses the
/// threshold; the progress popup uses 1.
/// </summary>
public class ProgressField : FormField
{
    public FloatOutput getProgress = () => 0;
    public BoolOutput getComplete = () => false;
    public Action onComplete = () => { };
    public float progress => getProgress();
    public bool isComplete => getComplete();
}
