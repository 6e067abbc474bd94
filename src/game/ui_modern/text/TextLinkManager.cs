namespace Clv.UI.Modern;

/// <summary>Makes the links of a text behave like buttons.</summary>
public class TextLinkManager
{
    public delegate void LinkHandler(string linkId);

    public readonly SdfText text;
    public readonly List<TextLink> links = [];
    public float colorChangeDuration;
    public LinkHandler onLinkSelected = delegate { };
    public LinkHandler onLinkActivated = delegate { };
    public TextLinkColors colors;
    public TextLink pointerHoverLink, pointerPressLink;
    /// <summary>Whether the links react to the pointer. Otherwise they have the colour of plain text.</summary>
    public bool isActive = true;
    /// <summary>Whether listeners are notified of links that the pointer hovers over or activates.</summary>
    public bool isInteractive = true;
    string lastText;

    public TextLinkManager(SdfText text, LinkHandler onLinkSelected, LinkHandler onLinkActivated, float colorChangeDuration, TextLinkColors colors = null)
    {
        this.text = text;
        this.onLinkSelected += onLinkSelected;
        this.onLinkActivated += onLinkActivated;
        this.colorChangeDuration = colorChangeDuration;
        this.colors = colors ?? new TextLinkColors();
        text.LaidOut += OnLaidOut;
        text.BeforeDrawn += OnBeforeDrawn;
        Rebuild();
    }

    /// <summary>A new text has other links. The same text may only have moved its glyphs.</summary>
    void OnLaidOut(SdfText text)
    {
        if (text.text != lastText) Rebuild();
        else
            for (int i = 0, n = 0; i < text.Layout.Links.Count && n < links.Count; i++)
                if (text.Layout.Links[i].Hash != 0) links[n++].linkInfo = text.Layout.Links[i];
    }

    // Every update of the text has reset the colours of its links.
    void OnBeforeDrawn(SdfText text) => UpdateVertexColors(false);

    /// <summary>Finds all links again. A link that was hovered or pressed stays so if it still exists.</summary>
    public void Rebuild()
    {
        lastText = text.text;
        var (hovered, pressed) = (pointerHoverLink?.linkId, pointerPressLink?.linkId);
        pointerHoverLink = pointerPressLink = null;
        links.Clear();
        foreach (var info in text.Layout.Links)
        {
            if (info.Hash == 0) continue;
            var link = new TextLink(text, info, colors) { colorChangeDuration = colorChangeDuration, isDisabledParent = !isActive };
            if (pointerHoverLink == null && link.linkId == hovered) (pointerHoverLink = link).isFocused = true;
            if (pointerPressLink == null && link.linkId == pressed) (pointerPressLink = link).isSelected = true;
            if (link.isFocused || link.isSelected || !isActive) link.Update(true);
            links.Add(link);
        }
        UpdateVertexColors(true);
    }

    public void SetActive(bool state, bool immediate)
    {
        isActive = state;
        foreach (var link in links)
        {
            link.isDisabledParent = !state;
            if (immediate) link.Update(true);
        }
        if (immediate) UpdateVertexColors(true);
    }

    public void Update(bool immediate)
    {
        bool changed = false;
        foreach (var link in links) changed |= link.Update(immediate);
        if (changed) UpdateVertexColors(true);
    }

    public void UpdateVertexColors(bool updateData)
    {
        foreach (var link in links) link.UpdateVertexColors();
        if (updateData) text.mesh.MarkChanged(false);
    }

    /// <summary><paramref name="point"/> is the pointer in display pixels, or null while it is over another element.</summary>
    public void SetPointerInput(Vector2? point, bool press)
    {
        if (!isActive) return;
        var link = point is { } pixel ? GetLinkAt(pixel) : null;
        if (press) Press(link);
        else
        {
            Hover(link);
            Release(link);
        }
    }

    TextLink GetLinkAt(Vector2 point)
    {
        int hit = text.FindLink(point);
        return hit < 0 ? null : links.Find(l => l.linkInfo.first == text.Layout.Links[hit].first && l.linkId == text.Layout.Links[hit].id);
    }

    void Press(TextLink link)
    {
        if (pointerHoverLink != null) pointerPressLink = pointerHoverLink;
        else if (link != null && pointerPressLink == null)
        {
            // A finger touches a link without hovering over it first.
            pointerHoverLink = pointerPressLink = link;
            link.isFocused = true;
        }
        if (pointerPressLink != null) pointerPressLink.isSelected = true;
    }

    void Hover(TextLink link)
    {
        if (pointerHoverLink != null) pointerHoverLink.isFocused = false;
        bool isNew = link != null && link != pointerHoverLink;
        pointerHoverLink = link;
        if (link == null) return;
        link.isFocused = true;
        if (isNew && isInteractive) onLinkSelected(link.linkId);
    }

    void Release(TextLink link)
    {
        if (pointerPressLink == null) return;
        var pressed = pointerPressLink;
        pressed.isSelected = false;
        pointerPressLink = null;
        if (isInteractive && link == pressed) onLinkActivated(pressed.linkId);
    }
}
