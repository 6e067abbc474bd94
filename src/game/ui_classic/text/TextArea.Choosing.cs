using System.Text.RegularExpressions;

namespace Clv;

// Links of the text, and how pointer and gamepad choose them.
public partial class TextArea
{
    const float aside = 60;

    public readonly List<Link> links = [];
    /// <summary>The last one of each name.</summary>
    public readonly Dictionary<string, Link> linkup = [];
    /// <summary>The one being typed.</summary>
    Link link;
    /// <summary>Under the pointer, under its press, and chosen.</summary>
    string attr, attr_active, attr_pending;
    /// <summary>Chosen with the gamepad, so far.</summary>
    public Link selected;
    Hint hint;
    /// <summary>The frame shall close in anew.</summary>
    bool rehint;
    /// <summary>The pointer is over the text; and it is held, which hurries the letters.</summary>
    public bool focus, press;
    /// <summary>Its links can be chosen by the pointer.</summary>
    public bool linksAreSelectable = true;
    bool padPress;
    /// <summary>The frame in which a hand took the gamepad, or had it again, and several links stood there.</summary>
    int takenInHand = -1;
    /// <summary>The pointer's cell, counted from below; nil when there is none.</summary>
    Caret cursor = Caret.nil;

    [GeneratedRegex("<link=([^>]+)>")]
    private static partial Regex LinkTag();

    static readonly string tag_focus = $"<color={ColorUtils.ToHex(ColorTheme.focus)}>", tag_option = $"<color={ColorUtils.ToHex(ColorTheme.option)}>";

    void CloseLink()
    {
        if (link?.hasLetter == true)
        {
            link.Close();
            links.Add(link);
            linkup[link.attr] = link;
        }
        link = null;
    }

    /// <summary>Links in their colours.</summary>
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

    /// <summary>Tells everybody what was chosen.</summary>
    public void Dispatch(string attr)
    {
        if (attr == null) return;
        attr_pending = attr;
        (messages.OrNull() ?? node.Parent ?? node).SendDown("Follow", attr);
        press = false;
    }

    /// <summary>What was chosen since the last time; otherwise null.</summary>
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

    void Hover()
    {
        string before = attr;
        attr = busy ? null : At(scroll_i + height - cursor.y - 1)?.attrs.ElementAtOrDefault(cursor.x);
        if (attr == before) return;
        reprint = true;
        if (attr != null && !press && Pointer.continuous) AudioManager.PlayHoverSound();
    }

    /// <summary>A pointer may come and press within one frame.</summary>
    void Point()
    {
        if (!busy) PointerToCursor();
        Hover();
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
        Point();
        attr_active = attr;
        press = true;
    }

    public void OnPointerRelease()
    {
        press = false;
        Point();
    }

    public void OnPointerReleaseAsButton()
    {
        Point();
        if (attr == null || attr != attr_active) return;
        Dispatch(attr);
        attr_active = null;
        if (Pointer.discrete) AudioManager.PlayClickSound();
    }

    public void OnTap()
    {
        Point();
        if (attr == null) return;
        Dispatch(attr);
        AudioManager.PlayClickSound();
    }

    // ---- gamepad

    int lastRow => scroll + height - 1;
    IEnumerable<Link> Visible => links.Where(l => l.Overlaps(scroll, lastRow));
    bool InView(Link link) => scroll_f <= link.start.y && scroll_f + height - 1 >= link.stop.y;

    void SelectFirstVisible()
    {
        int first = links.Count;
        while (first > 0 && links[first - 1].start.y >= scroll) first--;
        if (first < links.Count) Select(links[first]);
    }

    /// <summary>Keeps a frame around the selection, wherever that goes.</summary>
    void Mark()
    {
        var cancel = Gamepad.actions.Cancel;
        if (busy && cancel.WasPressed) press = padPress = true;
        if (!cancel.IsPressed) LetGo();
        // What has left the view is given up once the text stands.
        if (selected != null && (busy || !InView(selected) && scroll_v == 0)) Select(null);
        if (selected == null || !InView(selected)) Unmark();
        else if (rehint || !hint.Exists())
        {
            hint = Hint.Drop(selected.GetViewportRect(), 0);
            if (rehint) AudioManager.PlayHoverSound();
            rehint = false;
        }
        else hint.rect = selected.GetViewportRect();
    }

    void Unmark()
    {
        hint.OrNull()?.Clear();
        hint = null;
    }

    public void OnGamepadAction()
    {
        if (busy || selected == null || takenInHand == Clock.Frame) return;
        Dispatch(selected.attr);
        AudioManager.PlayClickSound();
        hint.OrNull()?.Action();
    }

    public virtual void OnGamepadSelect(Vector2 dir)
    {
        if (busy) return;
        hint.OrNull()?.Focus(0);
        reprint = true;
        var visible = Visible.ToList();
        if (selected?.Overlaps(scroll, lastRow) != true)
        {
            Reveal(dir.Y < 0 ? visible.FirstOrDefault() : visible.LastOrDefault());
            return;
        }
        if (MathF.Abs(dir.Y) > MathF.Abs(dir.X)) SelectNext(dir.Y < 0 ? 1 : -1);
        else if (MathF.Abs(dir.X) > MathF.Abs(dir.Y)) SelectTowards(new Vector2(dir.X, -dir.Y), visible);
    }

    void SelectNext(int step)
    {
        int at = links.IndexOf(selected) + step;
        if (at >= 0 && at < links.Count) Reveal(links[at]);
    }

    /// <summary>The text follows where the selection is not in view.</summary>
    void Reveal(Link link)
    {
        Select(link);
        if (link == null) return;
        if (selected.start.y < scroll) scroll = selected.start.y;
        else if (selected.stop.y > lastRow) scroll = selected.stop.y - height + 1;
    }

    void SelectTowards(Vector2 direction, List<Link> visible)
    {
        var selector = new Selector<Link>(selected.center, direction, aside);
        foreach (var link in visible)
            if (link != selected)
                foreach (var rect in link.rects) selector.Add(link, rect.Center);
        if (selector.Nearest() is { } nearest) Select(nearest);
    }

    public void OnGamepadCycle(float dir)
    {
        if (busy) return;
        var visible = Visible.ToList();
        if (visible.Count == 0) return;
        int at = visible.IndexOf(selected);
        if (selected == null) at = dir < 0 ? 0 : visible.Count - 1;
        else if (at < 0) at = dir < 0 ? visible.Count - 1 : 0;
        else at = (at + (dir < 0 ? -1 : 1) + visible.Count) % visible.Count;
        Select(visible[at]);
    }

    public void OnGamepadScroll(Vector2 dir)
    {
        if (dir.Y <= 0) Down();
        else if (scroll > 0) scroll--;
    }

    public void OnGamepadFocus() => OnGamepadEnable();

    /// <summary>Whoever takes the gamepad in hand, or has it again, is somewhere.</summary>
    public void OnGamepadEnable()
    {
        if (busy || selected != null) return;
        SelectFirstVisible();
        // Which of several answers that is he sees only now.
        if (Visible.Skip(1).Any()) takenInHand = Clock.Frame;
    }

    public virtual void OnGamepadDefocus()
    {
        LetGo();
        Unmark();
    }

    public void OnGamepadDisable()
    {
        LetGo();
        Select(null);
        Unmark();
    }

    /// <summary>Its button is not watched any longer.</summary>
    void LetGo()
    {
        if (padPress) press = padPress = false;
    }
}
