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
    /// <summary>The pointer is over the text; and it is held, which hurries the letters.</summary>
    public bool focus, press;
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
        reprint = true;
    }

    /// <summary>Tells everybody what was chosen.</summary>
    public void Dispatch(string attr)
    {
        if (attr == null) return;
        attr_pending = attr;
        (messages ?? node.Parent ?? node).SendDown("Follow", attr);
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
        attr = cursor.x < 0 || cursor.x >= width ? null : At(scroll_i + height - cursor.y - 1)?.attrs[cursor.x];
        if (attr == before) return;
        reprint = true;
        if (attr != null && !press && Pointer.continuous) AudioManager.PlayHoverSound();
    }

    void Point()
    {
        PointerToCursor();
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
        if (Pointer.discrete) Point();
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
        press = false;
        if (Pointer.discrete) Point();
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

    void SelectFirstVisible()
    {
        int first = links.Count;
        while (first > 0 && links[first - 1].start.y >= scroll) first--;
        if (first < links.Count) Select(links[first]);
    }

    void Mark() { }
    void Unmark() { }
}
