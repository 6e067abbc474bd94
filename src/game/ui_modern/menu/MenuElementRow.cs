namespace Clv.UI.Modern;

/// <summary>A row that consists of several texts with the same font size.</summary>
public abstract class MenuElementRow : MenuElement
{
    protected abstract SdfText[] AllTexts { get; }
    protected abstract void SetMargins();

    public override void SetFontWeight(int weight)
    {
        foreach (var text in AllTexts) text.weight = weight;
    }

    public override void SetFontSize(float size)
    {
        foreach (var text in AllTexts) text.size = size * options.textScale;
        SetMargins();
    }
}
