namespace Clv;

/// <summary>The pointer hits a Classic text, and what it stands on, however long the text is.</summary>
public class TextTrigger : ScreenTrigger
{
    /// <summary>Around the text on every side, as a share of the picture.</summary>
    public Vector2 padding;
    /// <summary>More of it to the left, and to the right.</summary>
    public Vector2 sidePadding;
    /// <summary>Its node's own one when unset.</summary>
    public BitmapText text;

    protected override void Create()
    {
        text ??= Get<BitmapText>();
        Fit();
    }

    protected override void BeforeDraw(Camera camera) => Fit();

    public void Fit()
    {
        if (!text.Exists()) return;
        var half = text.GetViewportRect().Size / 2;
        var shift = text.GetPixelOffset() * View.frag;
        int column = (int)text.anchor % 3, row = (int)text.anchor / 3;
        var middle = shift + new Vector2(half.X * (1 - column), half.Y * (row - 1));
        min = middle - half - padding - new Vector2(sidePadding.X, 0);
        max = middle + half + padding + new Vector2(sidePadding.Y, 0);
    }
}
