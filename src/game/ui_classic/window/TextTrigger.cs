namespace Clv;

/// <summary>Lets the pointer hit a Classic text and the background around it, whatever the length of the text.</summary>
public class TextTrigger : ScreenTrigger
{
    /// <summary>Added to the text's area on every side, as a fraction of the screen.</summary>
    public Vector2 padding;
    /// <summary>Additional padding on the left (x) and on the right (y).</summary>
    public Vector2 sidePadding;
    /// <summary>By default the text of the same node.</summary>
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
        var halfSize = text.GetViewportRect().Size / 2;
        var offset = text.GetPixelOffset() * View.frag;
        int column = (int)text.anchor % 3, row = (int)text.anchor / 3;
        var middle = offset + new Vector2(halfSize.X * (1 - column), halfSize.Y * (row - 1));
        min = middle - halfSize - padding - new Vector2(sidePadding.X, 0);
        max = middle + halfSize + padding + new Vector2(sidePadding.Y, 0);
    }
}
