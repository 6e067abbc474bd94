using System.Text.RegularExpressions;

namespace Clv;

// Links in the text, and how pointer and gamepad choose them.
public partial class TextArea
{
    /// <summary>Maximum angle between a horizontal direction of the gamepad and a link that it selects, in degrees.</summary>
    const float MaxSelectionAngle = 60;

    public readonly List<Link> links = [];
    /// <summary>The last link of each name.</summary>
    public readonly Dictionary<string, Link> linkup = [];
    /// <summary>The link that is being typed.</summary>
    Link link;
    /// <summary>Names of the links under the pointer, under its press, and chosen.</summary>
    string attr, attr_active, attr_pending;
    /// <summary>The link that the gamepad is on.</summary>
    public Link selected;
    Hint hint;
    /// <summary>Whether the hint has to appear anew.</summary>
    bool rehint;
    /// <summary>Whether the pointer is over the text, and whether there is a press, which speeds up typing. The gamepad's Cancel button counts as one while text is typed.</summary>
    public bool focus, press;
    /// <summary>Whether the pointer can choose links. Otherwise it hits what lies behind the text, and the mouse wheel only scrolls if the text is <see cref="alwaysScrollable"/>.</summary>
    public bool linksAreSelectable = true;
    public bool alwaysScrollable;
    bool isPressedByGamepad;
    /// <summary>Frame in which the gamepad received a selection among several visible links. The same press must not choose one of them.</summary>
    int ignoredActionFrame = -1;
    /// <summary>The cell under the pointer, counted from the bottom; nil if there is none.</summary>
    Caret cursor = Caret.nil;

    [GeneratedRegex("<link=([^>]+)>")]
    private static partial Regex LinkTag();

    static readonly string tag_focus = $"<color={ColorUtils.ToHex(ColorTheme.focus)}>", tag_option = $"<color={ColorUtils.ToHex(ColorTheme.option)}>";

    void CloseLink()
    {
        if (link?.HasLetter == true)
        {
            link.Close();
            links.Add(link);
            linkup[link.attr] = link;
        }
        link = null;
    }

    /// <summary>Replaces link tags by colours, and highlights the current link.</summary>
    public string Interpolate(string text)
    {
        string chosen = Gamepad.enabled && selected != null ? selected.attr : attr;
        return LinkTag().Replace(text, tag => tag.Groups[1].Value == chosen ? tag_focus : tag_option).Replace("</link>", "</color>");
    }

    public void Select(Link link)
    {
        selected = link;
        rehint = reprint = true;
    }

    /// <summary>Chooses a link, and sends "Follow" with its name.</summary>
    public void Dispatch(string attr)
    {
        if (attr == null) return;
        attr_pending = attr;
        (messages.OrNull() ?? node.Parent ?? node).SendDown("Follow", attr);
        press = false;
    }

    /// <summary>Returns the name of the link that was chosen since the last call, otherwise null.</summary>
    public string Response()
    {
        string chosen = attr_pending;
        attr_pending = null;
        return chosen;
    }

    // ---- pointer

    public void PointerToCursor()
    {
        var cell = (Pointer.position - new Vector2(node.Position.X, node.Position.Y)) / (glyph * frag);
        cursor = new Caret((int)cell.X, (int)cell.Y);
    }

    public void ClearCursor()
    {
        cursor = Caret.nil;
        attr_active = attr = null;
    }

    void UpdateHoveredLink()
    {
        string previousAttr = attr;
        attr = busy ? null : GetLine(scroll_i + height - cursor.y - 1)?.attrs.ElementAtOrDefault(cursor.x);
        if (attr == previousAttr) return;
        reprint = true;
        if (attr != null && !press && Pointer.continuous) AudioManager.PlayHoverSound();
    }

    /// <summary>Updates the link under the pointer at once, because a pointer may arrive and press within one frame.</summary>
    void UpdatePointer()
    {
        if (!busy) PointerToCursor();
        UpdateHoveredLink();
    }

    public void OnPointerEnter() => focus = true;

    public void OnPointerExit()
    {
        focus = false;
        cursor = Caret.nil;
    }

    public void OnPointerOver()
    {
        if (!press) PointerToCursor();
    }

    public void OnPointerPress()
    {
        UpdatePointer();
        attr_active = attr;
        press = true;
    }

    public void OnPointerRelease()
    {
        press = false;
        UpdatePointer();
    }

    public void OnPointerReleaseAsButton()
    {
        UpdatePointer();
        if (attr == null || attr != attr_active) return;
        Dispatch(attr);
        attr_active = null;
        if (Pointer.discrete) AudioManager.PlayClickSound();
    }

    public void OnTap()
    {
        UpdatePointer();
        if (attr == null) return;
        Dispatch(attr);
        AudioManager.PlayClickSound();
    }

    // ---- gamepad

    int lastRow => scroll + height - 1;
    IEnumerable<Link> VisibleLinks => links.Where(l => l.Overlaps(scroll, lastRow));
    bool IsInView(Link link) => scroll_f <= link.start.y && scroll_f + height - 1 >= link.stop.y;

    void SelectFirstVisible()
    {
        int first = links.Count;
        while (first > 0 && links[first - 1].start.y >= scroll) first--;
        if (first < links.Count) Select(links[first]);
    }

    /// <summary>Keeps the hint around the selected link, and speeds up typing while the Cancel button is pressed.</summary>
    void UpdateHint()
    {
        var cancel = Gamepad.actions.Cancel;
        if (busy && cancel.WasPressed) press = isPressedByGamepad = true;
        if (!cancel.IsPressed) ReleaseGamepadPress();
        // A selection is dropped when text is typed, and outside the view once the text has stopped scrolling.
        if (selected != null && (busy || !IsInView(selected) && scroll_v == 0)) Select(null);
        if (selected == null || !IsInView(selected)) ClearHint();
        else if (rehint || !hint.Exists())
        {
            hint = Hint.Drop(selected.GetViewportRect(), 0);
            if (rehint) AudioManager.PlayHoverSound();
            rehint = false;
        }
        else hint.rect = selected.GetViewportRect();
    }

    void ClearHint()
    {
        hint.OrNull()?.Clear();
        hint = null;
    }

    public void OnGamepadAction()
    {
        if (busy || selected == null || ignoredActionFrame == Clock.Frame) return;
        Dispatch(selected.attr);
        AudioManager.PlayClickSound();
        hint.OrNull()?.Action();
    }

    public virtual void OnGamepadSelect(Vector2 dir)
    {
        if (busy) return;
        hint.OrNull()?.Focus(0);
        reprint = true;
        var visible = VisibleLinks.ToList();
        if (selected?.Overlaps(scroll, lastRow) != true)
        {
            SelectAndReveal(dir.Y < 0 ? visible.FirstOrDefault() : visible.LastOrDefault());
            return;
        }
        if (MathF.Abs(dir.Y) > MathF.Abs(dir.X)) SelectNext(dir.Y < 0 ? 1 : -1);
        else if (MathF.Abs(dir.X) > MathF.Abs(dir.Y)) SelectTowards(new Vector2(dir.X, -dir.Y), visible);
    }

    void SelectNext(int step)
    {
        int linkIndex = links.IndexOf(selected) + step;
        if (linkIndex >= 0 && linkIndex < links.Count) SelectAndReveal(links[linkIndex]);
    }

    /// <summary>Selects a link, and scrolls to it if it is out of view.</summary>
    void SelectAndReveal(Link link)
    {
        Select(link);
        if (link == null) return;
        if (selected.start.y < scroll) scroll = selected.start.y;
        else if (selected.stop.y > lastRow) scroll = selected.stop.y - height + 1;
    }

    void SelectTowards(Vector2 direction, List<Link> visible)
    {
        var selector = new Selector<Link>(selected.center, direction, MaxSelectionAngle);
        foreach (var link in visible)
            if (link != selected)
                foreach (var rect in link.rects) selector.Add(link, rect.Centre);
        if (selector.Nearest() is { } nearest) Select(nearest);
    }

    public void OnGamepadCycle(float dir)
    {
        if (busy) return;
        var visible = VisibleLinks.ToList();
        if (visible.Count == 0) return;
        int linkIndex = visible.IndexOf(selected);
        if (selected == null) linkIndex = dir < 0 ? 0 : visible.Count - 1;
        else if (linkIndex < 0) linkIndex = dir < 0 ? visible.Count - 1 : 0;
        else linkIndex = (linkIndex + (dir < 0 ? -1 : 1) + visible.Count) % visible.Count;
        Select(visible[linkIndex]);
    }

    public void OnGamepadScroll(Vector2 dir)
    {
        if (dir.Y <= 0) Down();
        else if (scroll > 0) scroll--;
    }

    public void OnGamepadFocus() => OnGamepadEnable();

    /// <summary>A player who starts or resumes using the gamepad needs a selection.</summary>
    public void OnGamepadEnable()
    {
        if (busy || selected != null) return;
        SelectFirstVisible();
        // With several links, the player only sees now which one is selected, so the same press must not choose it.
        if (VisibleLinks.Skip(1).Any()) ignoredActionFrame = Clock.Frame;
    }

    public virtual void OnGamepadDefocus()
    {
        ReleaseGamepadPress();
        ClearHint();
    }

    public void OnGamepadDisable()
    {
        ReleaseGamepadPress();
        Select(null);
        ClearHint();
    }

    /// <summary>Ends the faster typing when the gamepad's button was released, or is no longer checked.</summary>
    void ReleaseGamepadPress()
    {
        if (isPressedByGamepad) press = isPressedByGamepad = false;
    }
}
