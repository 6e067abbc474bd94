/*
 * Builds its label and list from nodes in code, without a template. A press on the control opens
 * or closes the list, whose rows are created anew each time from the current options. Pressing a
 * row goes through Choose, which closes the list, updates the label and raises Changed.
 */
namespace Clv.UI;

/// <summary>Drop-down list: shows the selected option, and all options after a press.</summary>
public class Dropdown : Behaviour, ICanvasClick
{
    const float Margin = 8, LineHeight = 1.5f;
    static readonly Colour listColour = new(0.07f, 0.08f, 0.12f, 0.97f);

    /// <summary>
    /// Starts with an empty handler, so that it can be raised without a null check.
    /// </summary>
    public event Action<int> Changed = _ => { };
    public List<string> options = [];
    public float fontSize = 18;

    /// <summary>
    /// Exists only while the list is open, which is how a press knows whether to open or close.
    /// </summary>
    SdfText label;
    Node list;
    int selectedIndex;

    /// <summary>Index of the selected option. Setting it does not raise <see cref="Changed"/>.</summary>
    public int value
    {
        get => selectedIndex;
        set
        {
            selectedIndex = value;
            // An index outside the options is kept, but shows an empty label. Changing the options
            // later does not update the label until value is set again.
            label.text = options.ElementAtOrDefault(value) ?? "";
        }
    }

    protected override void Create()
    {
        if (node.Get<Image>() == null) node.Add(new Image { colour = new Colour(1, 1, 1, 0.1f), cornerRadius = 4 });
        label = AddText(node, "");
    }

    SdfText AddText(Node parent, string text)
    {
        var textNode = new Node("Text", parent);
        // Stretches over the parent, less 8 units on either side.
        textNode.Add(new Rectangle { anchorMin = Vector2.Zero, anchorMax = Vector2.One, sizeDelta = new Vector2(-2 * Margin, 0) });
        return (SdfText)textNode.Add(new SdfText { text = text, size = fontSize, wraps = false, alignVertical = AlignVertical.Middle });
    }

    void ICanvasClick.CanvasClick(CanvasPointer pointer)
    {
        if (list.Exists()) CloseList();
        else OpenList();
    }

    void OpenList()
    {
        float rowHeight = fontSize * LineHeight;
        // Move the dropdown and its ancestors to the front, so that the open list covers their neighbours.
        for (var ancestor = node; ancestor.Get<Canvas>() == null; ancestor = ancestor.Parent) ancestor.SiblingIndex = int.MaxValue;
        list = new Node("Options", node);
        // Hangs from the lower edge of the control: the anchors lie at the bottom and the pivot at
        // the top. At font size 18 a row is 27 high, so four options make a list of 108.
        list.Add(new Rectangle { anchorMin = Vector2.Zero, anchorMax = Vector2.UnitX, pivot = new Vector2(0.5f, 1), sizeDelta = new Vector2(0, options.Count * rowHeight) });
        list.Add(new Image { colour = listColour });
        for (int i = 0; i < options.Count; i++)
        {
            // Each row needs its own copy. The handlers would otherwise share i, which equals
            // options.Count after the loop.
            int option = i;
            var row = new Node(options[i], list);
            // Rows are stacked downwards from the top: at a height of 27, row 2 lies at -54.
            row.Add(new Rectangle { anchorMin = Vector2.UnitY, anchorMax = Vector2.One, pivot = new Vector2(0.5f, 1), sizeDelta = new Vector2(0, rowHeight), anchoredPosition = new Vector2(0, -i * rowHeight) });
            row.Add(new Image { colour = new Colour(1, 1, 1, i == selectedIndex ? 0.14f : 0.04f) });
            var button = new Button { hovered = new Colour(1, 1, 1, 4) };
            button.Clicked += () => Choose(option);
            row.Add(button);
            AddText(row, options[i]);
        }
    }

    /// <summary>
    /// Choosing the current option only closes the list. Otherwise value is set before Changed is
    /// raised, so handlers read the new selection.
    /// </summary>
    void Choose(int option)
    {
        CloseList();
        if (option == selectedIndex) return;
        value = option;
        Changed(option);
    }

    void CloseList()
    {
        // Hides the list at once, even if its destruction takes effect later.
        list.IsActive = false;
        list.Destroy();
        list = null;
    }
}
