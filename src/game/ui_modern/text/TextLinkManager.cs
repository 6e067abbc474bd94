namespace Clv.UI.Modern;

/// <summary>Makes the links of a text behave like buttons.</summary>
public class TextLinkManager
{
    public delegate void LinkHandler(string linkId);

    public readonly DistanceText text;
    public readonly List<TextLink> links = [];
    public float colorChangeDuration;
    public LinkHandler onLinkSelected = delegate { };
    public LinkHandler onLinkActivated = delegate { };
    public TextLinkColors colors;
    public TextLink pointerHoverLink, pointerPressLink;
    public bool isActive = true, isInteractive = true;

    public TextLinkManager(DistanceText text, LinkHandler onLinkSelected, LinkHandler onLinkActivated, float colorChangeDuration, TextLinkColors colors = null)
    {
        this.text = text;
        this.onLinkSelected += onLinkSelected;
        this.onLinkActivated += onLinkActivated;
        this.colorChangeDuration = colorChangeDuration;
        this.colors = colors ?? new TextLinkColors();
        Rebuild();
    }

    public void Rebuild() { }
    public void SetActive(bool state, bool immediate) => isActive = state;
    public void Update(bool immediate) { }
    public void UpdateVertexColors(bool updateData) { }
    public void SetPointerInput(Vector2 point, bool press) { }
}
