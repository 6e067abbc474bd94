namespace Clv.UI.Modern;

public class TextLinkColors
{
    public Colour primary = Colour.White;
    public Colour focus = new(0, 1, 0.53f);
    public Colour option = new(0.87f, 0.67f, 0.27f);
    public Colour selected = new(0.87f, 0.67f, 0.27f);
    public Colour pressed = Colour.White;
}

/// <summary>A lit word: its colour follows the pointer.</summary>
public class TextLink
{
    public readonly DistanceText text;
    public readonly TextLayout.Link linkInfo;
    public readonly string linkId;
    public Colour color;
    public bool isFocused, isSelected, isDisabled, isDisabledParent;
    public float colorChangeDuration = 0.1f;
    public TextLinkColors colors;
    public float disabledBlend, focusBlend, selectedBlend;

    public TextLink(DistanceText text, TextLayout.Link linkInfo, TextLinkColors colors = null)
    {
        this.text = text;
        this.linkInfo = linkInfo;
        linkId = linkInfo.id;
        this.colors = colors ?? new TextLinkColors();
        color = this.colors.option;
    }

    public bool Update(bool immediate) => false;
    public void UpdateVertexColors() { }
}
