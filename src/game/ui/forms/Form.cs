namespace Clv.UI;

public delegate bool BoolOutput();
public delegate void BoolInput(bool value);
public delegate int IntOutput();
public delegate void IntInput(int value);
public delegate float FloatOutput();
public delegate void FloatInput(float value);
public delegate Message MessageOutput();
public delegate void MessageInput(Message value);

/// <summary>A menu, a page of options or a question, as a list of fields. It knows nothing of drawing and holds no values of its own.</summary>
public class Form
{
    public string name;
    /// <summary>Edits wait until the form is saved.</summary>
    public bool isDeferred;
    /// <summary>Cannot be waved away.</summary>
    public bool isRequired;
    public DisplayOptions displayOptions = new();
    public List<FormField> fields = [];
    /// <summary>Which of all that can be chosen the gamepad is on.</summary>
    public int selectedIndex;
    public BoolOutput getValid = () => true;

    public Action onLoad = () => { }, onReset = () => { }, onSave = () => { };
    /// <summary>Every frame while the form is shown.</summary>
    public Action onUpdate = () => { };
    public Action onConfirm = () => { }, onDismiss = () => { }, onCancel = () => { };
    /// <summary>The window of the form is about to show, and has gone.</summary>
    public Action onEnter = () => { }, onExit = () => { };
    public Action onRefreshView = () => { }, onSetDeferred = () => { };

    public bool isValid => getValid();

    public void Load()
    {
        StoreInitial();
        onLoad();
    }

    public void StoreInitial()
    {
        foreach (var field in fields) field.StoreInitial();
    }

    public void Reset()
    {
        LoadInitial();
        onReset();
    }

    public void LoadInitial()
    {
        foreach (var field in fields) field.LoadInitial();
    }

    public void Save()
    {
        onSetDeferred();
        onSave();
    }

    public void Dismiss() => onDismiss();

    public void RefreshView()
    {
        foreach (var field in fields) field.RefreshView();
        onRefreshView();
    }

    public FormField GetField(string name) => fields.Find(field => field.name == name);
}
