namespace Clv.UI;

/// <summary>Single-line text input. A click gives it the keyboard until Enter, Escape or a click elsewhere.</summary>
public class InputField : Behaviour, ICanvasClick
{
    const float CaretWidth = 2, CaretSeconds = 0.5f, Margin = 8;

    /// <summary>The field that has the keyboard, or null.</summary>
    public static InputField focused;

    public event Action<string> Changed = _ => { }, Submitted = _ => { };
    public float size = 20;

    readonly KeyRepeat erasing = new(1, 3), moving = new(1, 3);
    SdfText shown;
    Rectangle caretPlace;
    Image caret;
    string content = "";
    int at;

    /// <summary>Every change raises <see cref="Changed"/>, also those made by code.</summary>
    public string text
    {
        get => content;
        set
        {
            value ??= "";
            at = Math.Min(at, value.Length);
            if (value == content) return;
            content = value;
            Changed(value);
        }
    }

    protected override void Create()
    {
        if (node.Get<Image>() == null) node.Add(new Image { colour = new Colour(1, 1, 1, 0.1f), corner = 4 });
        var words = new Node("Text", node);
        words.Add(new Rectangle { anchorMin = Vector2.Zero, anchorMax = Vector2.One, sizeDelta = new Vector2(-2 * Margin, 0) });
        words.Add(shown = new SdfText { size = size, wraps = false, alignVertical = AlignVertical.Middle });
        var mark = new Node("Caret", words);
        mark.Add(caretPlace = new Rectangle { anchorMin = new Vector2(0, 0.5f), anchorMax = new Vector2(0, 0.5f), pivot = new Vector2(0, 0.5f), sizeDelta = new Vector2(CaretWidth, size * 1.2f) });
        mark.Add(caret = new Image { hitByPointer = false });
    }

    void ICanvasClick.CanvasClick(CanvasPointer pointer) => Focus();

    public void Focus()
    {
        focused = this;
        Devices.IsTextInputActive = true;
        at = content.Length;
    }

    public void Blur()
    {
        if (focused != this) return;
        focused = null;
        Devices.IsTextInputActive = false;
    }

    protected override void OnDisabled() => Blur();

    protected override void Update()
    {
        if (focused == this) Type();
        bool isTyping = focused == this;
        shown.text = content;
        caret.enabled = isTyping && Clock.RealTime % (2 * CaretSeconds) < CaretSeconds;
        if (isTyping) caretPlace.anchoredPosition = new Vector2(at == 0 ? 0 : shown.PreferredSize(content[..at]).X, 0);
    }

    void Type()
    {
        bool elsewhere = Devices.Mouse.left.WentDown && CanvasEvents.Hovered?.Node is var over && over != node && over?.Parent != node;
        if (elsewhere || Went(Key.Escape))
        {
            Blur();
            return;
        }
        Insert(Devices.TypedText);
        if (Devices.Keyboard(Key.LeftControl).Held && Went(Key.V)) Insert(Devices.ReadClipboard());
        if (Devices.Keyboard(Key.LeftControl).Held && Went(Key.C)) Devices.WriteClipboard(content);
        if (Repeats(erasing, Key.Backspace) && at > 0) Put(content.Remove(at - 1, 1), at - 1);
        if (Went(Key.Delete) && at < content.Length) Put(content.Remove(at, 1), at);
        if (Repeats(moving, Key.Left, Key.Right)) at = Math.Clamp(at + (Devices.Keyboard(Key.Left).Held ? -1 : 1), 0, content.Length);
        if (Went(Key.Home)) at = 0;
        if (Went(Key.End)) at = content.Length;
        if (!Went(Key.Enter)) return;
        Blur();
        Submitted(content);
    }

    void Insert(string typed)
    {
        // Remove line breaks and other control characters: the field has a single line.
        typed = string.Concat((typed ?? "").Where(letter => !char.IsControl(letter)));
        if (typed.Length > 0) Put(content.Insert(at, typed), at + typed.Length);
    }

    void Put(string changed, int caret)
    {
        at = caret;
        text = changed;
    }

    static bool Went(Key key) => Devices.Keyboard(key).WentDown;
    static bool Repeats(KeyRepeat repeat, params Key[] keys) => repeat.Step(keys.Any(Went), keys.Any(key => Devices.Keyboard(key).Held));
}
