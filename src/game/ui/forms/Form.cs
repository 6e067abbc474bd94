namespace Clv.UI;

public delegate bool BoolOutput();
public delegate void BoolInput(bool value);
public delegate int IntOutput();
public delegate void IntInput(int value);
public delegate float FloatOutput();
public delegate void FloatInput(float value);
public delegate Message MessageOutput();
public delegate void MessageInput(Message value);

/// <summary>A list of fields, such as a menu or a question. It is independent of how it is drawn, and the values are stored elsewhere.</summary>
public class Form
{
    public string name;
    /// <summary>Whether the player's changes take effect only when the form is saved.</summary>
    public bool isDeferred;
    /// <summary>Whether the player cannot dismiss the form.</summary>
    public bool isRequired;
    public DisplayOptions displayOptions = new();
    public List<FormField> fields = [];
    /// <summary>Index of the gamepad's selection among the enabled buttons of the form.</summary>
    public int selectedIndex;
    public BoolOutput getValid = () => true;

    public Action onLoad = () => { }, onReset = () => { }, onSave = () => { };
    /// <summary>Called every frame while a menu window has loaded the form.</summary>
    public Action onUpdate = () => { };
    public Action onConfirm = () => { }, onDismiss = () => { }, onCancel = () => { };
    /// <summary>Called when the form's window is about to appear, and after it has disappeared.</summary>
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
