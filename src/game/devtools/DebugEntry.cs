namespace Clv;

/// <summary>A button on the debug bar. With <paramref name="IsOn"/>, it is a switch that shows its state.</summary>
public record DebugEntry(string Label, Action Action, Func<bool> IsOn = null)
{
    public const float Height = 34;
    const float TextSize = 18, Padding = 12;
    static readonly Colour onColour = ColorTheme.secondary, offColour = new(0.62f, 0.65f, 0.74f), buttonColour = ColorTheme.primary;

    SdfText text;

    /// <summary>Updates the colour to the current state of the switch.</summary>
    public void Refresh() => text.colour = IsOn == null ? buttonColour : IsOn() ? onColour : offColour;

    /// <summary>Creates the button with its upper left corner at the given position. Without a width, it fits its text. Returns the width.</summary>
    public float AddTo(Node parent, Vector2 corner, Action onClick, float? width = null)
    {
        var node = new Node(Label, parent);
        var rectangle = new Rectangle { anchorMin = new(0, 1), anchorMax = new(0, 1), pivot = new(0, 1), sizeDelta = new(width ?? 0, Height), anchoredPosition = corner };
        node.Add(rectangle);
        node.Add(new Image { colour = new Colour(1, 1, 1, 0.07f), cornerRadius = 4 });
        var button = new Button { hovered = new Colour(1, 1, 1, 3), pressed = new Colour(1, 1, 1, 6) };
        button.Clicked += Action + onClick;
        node.Add(button);

        var label = new Node("Text", node);
        label.Add(new Rectangle { anchorMin = Vector2.Zero, anchorMax = Vector2.One, sizeDelta = Vector2.Zero });
        label.Add(text = new SdfText { text = Label, size = TextSize, wraps = false, alignVertical = AlignVertical.Middle, margin = new Vector4(Padding, 0, Padding, 0) });
        Refresh();
        if (width == null) rectangle.sizeDelta = new Vector2(text.GetPreferredSize().X, Height);
        return rectangle.sizeDelta.X;
    }
}
