/*
 * Edits one line of text with a caret, reading the keyboard itself on each update. The static
 * Focused field names the one input that receives keys, and Devices.IsTextInputActive is switched
 * along with it. Typing, pasting and erasing pass through SetTextAndCaret into the text property,
 * which raises Changed. Enter gives up the keyboard and then raises Submitted.
 */
namespace Clv.UI;

/// <summary>Single-line text input. A press gives it the keyboard. Enter, Escape or a click elsewhere takes it away.</summary>
public class InputField : Behaviour, ICanvasClick
{
    const float CaretWidth = 2, CaretPhaseDuration = 0.5f, Margin = 8;

    /// <summary>The field that has the keyboard, or null.</summary>
    public static InputField Focused;

    public event Action<string> Changed = _ => { }, Submitted = _ => { };
    public float fontSize = 20;

    /// <summary>
    /// Separate states, so that holding Backspace does not disturb the repetition of the arrow
    /// keys.
    /// </summary>
    readonly KeyRepeat eraseRepeat = new(1, 3), caretRepeat = new(1, 3);
    SdfText textMesh;
    Rectangle caretRect;
    Image caret;
    string content = "";
    /// <summary>
    /// Number of characters before the caret, from 0 to content.Length. Insert and the erase keys
    /// rely on this range.
    /// </summary>
    int caretIndex;

    /// <summary>Every change raises <see cref="Changed"/>, also those made by code.</summary>
    public string text
    {
        get => content;
        set
        {
            // Null counts as empty. The caret is pulled back if the text becomes shorter: caret 5
            // with the new text "abc" becomes 3. The content is stored before the event, so
            // handlers read the new text.
            value ??= "";
            caretIndex = Math.Min(caretIndex, value.Length);
            if (value == content) return;
            content = value;
            Changed(value);
        }
    }

    protected override void Create()
    {
        if (node.Get<Image>() == null) node.Add(new Image { colour = new Colour(1, 1, 1, 0.1f), cornerRadius = 4 });
        var textNode = new Node("Text", node);
        textNode.Add(new Rectangle { anchorMin = Vector2.Zero, anchorMax = Vector2.One, sizeDelta = new Vector2(-2 * Margin, 0) });
        textNode.Add(textMesh = new SdfText { size = fontSize, wraps = false, alignVertical = AlignVertical.Middle });
        var caretNode = new Node("Caret", textNode);
        caretNode.Add(caretRect = new Rectangle { anchorMin = new Vector2(0, 0.5f), anchorMax = new Vector2(0, 0.5f), pivot = new Vector2(0, 0.5f), sizeDelta = new Vector2(CaretWidth, fontSize * 1.2f) });
        caretNode.Add(caret = new Image { hitByPointer = false });
    }

    void ICanvasClick.CanvasClick(CanvasPointer pointer) => Focus();

    /// <summary>
    /// Also takes over from another field, which needs no Defocus: it merely stops being Focused.
    /// The caret goes to the end of the text.
    /// </summary>
    public void Focus()
    {
        Focused = this;
        Devices.IsTextInputActive = true;
        caretIndex = content.Length;
    }

    public void Defocus()
    {
        // A field without the keyboard must not release it, or disabling one field would interrupt
        // typing in another.
        if (Focused != this) return;
        Focused = null;
        Devices.IsTextInputActive = false;
    }

    protected override void OnDisabled() => Defocus();

    protected override void Update()
    {
        if (Focused == this) HandleKeys();
        // Read again after HandleKeys, which may have given up the keyboard.
        bool isTyping = Focused == this;
        textMesh.text = content;
        // Visible for the first half of each second: at 3.2 it is shown, at 3.7 hidden.
        caret.enabled = isTyping && Clock.RealTime % (2 * CaretPhaseDuration) < CaretPhaseDuration;
        // The caret stands at the width of the text before it. Nothing needs measuring at index 0.
        if (isTyping) caretRect.anchoredPosition = new Vector2(caretIndex == 0 ? 0 : textMesh.GetPreferredSize(content[..caretIndex]).X, 0);
    }

    void HandleKeys()
    {
        // The var pattern matches null too, so a click on empty space counts as elsewhere. The
        // field's node and its direct children count as inside.
        bool clickedElsewhere = Devices.Mouse.Left.WentDown && CanvasEvents.Hovered?.Node is var hovered && hovered != node && hovered?.Parent != node;
        if (clickedElsewhere || WasPressed(Key.Escape))
        {
            Defocus();
            return;
        }
        Insert(Devices.TypedText);
        if (Devices.GetKey(Key.LeftControl).IsHeld && WasPressed(Key.V)) Insert(Devices.ReadClipboard());
        // There is no selection, so the whole text is copied.
        if (Devices.GetKey(Key.LeftControl).IsHeld && WasPressed(Key.C)) Devices.WriteClipboard(content);
        // With "abc" and the caret at 2, "b" is removed and the caret moves to 1.
        if (IsPressedOrRepeating(eraseRepeat, Key.Backspace) && caretIndex > 0) SetTextAndCaret(content.Remove(caretIndex - 1, 1), caretIndex - 1);
        // Removes the character after the caret, which stays where it is. Unlike Backspace, it
        // does not repeat while held.
        if (WasPressed(Key.Delete) && caretIndex < content.Length) SetTextAndCaret(content.Remove(caretIndex, 1), caretIndex);
        // If both arrows are held, left wins.
        if (IsPressedOrRepeating(caretRepeat, Key.Left, Key.Right)) caretIndex = Math.Clamp(caretIndex + (Devices.GetKey(Key.Left).IsHeld ? -1 : 1), 0, content.Length);
        if (WasPressed(Key.Home)) caretIndex = 0;
        if (WasPressed(Key.End)) caretIndex = content.Length;
        if (!WasPressed(Key.Enter)) return;
        // Comes before Submitted, so that a handler can give the keyboard to this or another field
        // without losing it again.
        Defocus();
        Submitted(content);
    }

    /// <summary>
    /// Accepts null. Text that has nothing left after filtering changes nothing and raises no
    /// event.
    /// </summary>
    void Insert(string typed)
    {
        // Remove line breaks and other control characters: the field has a single line.
        typed = string.Concat((typed ?? "").Where(character => !char.IsControl(character)));
        if (typed.Length > 0) SetTextAndCaret(content.Insert(caretIndex, typed), caretIndex + typed.Length);
    }

    void SetTextAndCaret(string newText, int newCaretIndex)
    {
        // Set before the text, whose setter raises Changed. If a handler shortens the text, the
        // caret it clamps is not overwritten afterwards.
        caretIndex = newCaretIndex;
        text = newText;
    }

    static bool WasPressed(Key key) => Devices.GetKey(key).WentDown;
    static bool IsPressedOrRepeating(KeyRepeat repeat, params Key[] keys) => repeat.Step(keys.Any(WasPressed), keys.Any(key => Devices.GetKey(key).IsHeld));
}
