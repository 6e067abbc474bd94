using System.Text;

namespace Clv;

/// <summary>Types a text letter by letter, and says how long to wait after each. What stands of the line is whole at any moment: open tags are closed behind it.</summary>
public class TextPrinter(TextBuffer buffer)
{
    /// <summary>The wait after an ordinary letter.</summary>
    public const float delay = 0.05f;
    /// <summary>Nothing was printed.</summary>
    public const char empty = '\0';
    public const char newline = '\n';

    public readonly TextBuffer buffer = buffer;
    /// <summary>The one being printed; none before the first letter.</summary>
    public TextBuffer.Token token;
    /// <summary>Letters of it that stand already.</summary>
    public int index;
    /// <summary>What closes the tags that are open here, the innermost first.</summary>
    public List<string> opened = [];
    /// <summary>Tags of the line, by name, in order.</summary>
    public List<string> tags = [];
    /// <summary>The link that the letters belong to.</summary>
    public string attr;
    /// <summary>The last letter, marks on it aside.</summary>
    public char glyph;
    public float wait;
    /// <summary>The last letter brought a tag that the line did not have.</summary>
    public bool tag;
    public bool complete;
    /// <summary>What came last lies on the letter before it.</summary>
    public bool combiner;
    public int modifiers;
    /// <summary>Hears every letter.</summary>
    public Action<char> peek;

    readonly StringBuilder head = new();
    readonly Queue<char> marks = [];
    /// <summary>Letters of the source, which no new wrap changes.</summary>
    int typed;

    public bool started => token != null;
    /// <summary>The line as far as it stands.</summary>
    public string line => head + string.Concat(opened);
    /// <summary>More belongs to the letter that came last.</summary>
    public bool continues => marks.Count > 0 || token != null && index > 0 && index < Length(token) && TextBuffer.Token.IsMark(token.text[index]);

    public void Reset()
    {
        token = null;
        attr = null;
        modifiers = index = typed = 0;
        wait = 0;
        opened.Clear();
        tags.Clear();
        head.Clear();
        marks.Clear();
    }

    /// <summary>Prints one letter, or one of the marks on it.</summary>
    public char Next()
    {
        if (marks.TryDequeue(out char mark)) return Put(mark, true);
        combiner = tag = complete = false;
        if (glyph == newline) head.Clear();
        if (!Advance()) return empty;

        char before = index > 0 ? token.text[index - 1] : empty, c = token.text[index++];
        if (!token.dynamic) typed++;
        if (TextBuffer.Token.IsMark(c)) return Put(c, true);
        wait = Breath(before, c) * delay * token.time;
        glyph = c;
        if (c != newline) return Put(c, false);
        tags.Clear();
        peek?.Invoke(c);
        return c;
    }

    char Put(char c, bool onLast)
    {
        combiner = onLast;
        if (onLast) wait = 0;
        head.Append(c);
        // Of a letter in two halves the lines come behind the second.
        if (onLast ? char.IsLowSurrogate(c) : !char.IsHighSurrogate(c))
        {
            if ((modifiers & 1) != 0) marks.Enqueue('\u0336');
            if ((modifiers & 2) != 0) marks.Enqueue('\u0332');
        }
        peek?.Invoke(c);
        return c;
    }

    float Breath(char before, char c) => c switch
    {
        newline => 5,
        _ when char.IsWhiteSpace(glyph) && char.IsWhiteSpace(c) => 0,
        ')' or '"' when before == '.' => 10,
        '.' or '?' or '!' or '。' or '？' or '！' or LineBreaks.EnSpace => 10,
        ',' or '，' or '、' => 5,
        ';' or '；' => 3,
        _ => 1,
    };

    // ---- tokens

    /// <summary>Of letters that are typed; a place where a line may break is none.</summary>
    static int Length(TextBuffer.Token token) => token.type == TextToken.Tag || token.raw == "\u200B" ? 0 : token.text.Length;

    /// <summary>Goes on to the next letter; false when there is none.</summary>
    bool Advance()
    {
        if (token == null)
        {
            complete = buffer.empty;
            if (complete) return false;
            Enter(buffer.head);
        }
        while (index >= Length(token))
        {
            if (token.next != null)
            {
                Enter(token.next);
                continue;
            }
            complete = token == buffer.tail;
            // Somebody has changed the text meanwhile.
            if (!complete) Reset();
            return false;
        }
        return true;
    }

    void Enter(TextBuffer.Token next)
    {
        token = next;
        index = 0;
        if (next.type != TextToken.Tag) return;
        head.Append(next.text);
        modifiers = next.end ? modifiers & ~next.modifiers : modifiers | next.modifiers;
        // Where the wrap closes a link it only goes on in the next line.
        if (next.tag == "link" && !(next.end && next.dynamic)) attr = next.end ? null : next.attr;
        if (next.end)
        {
            if (opened.Count > 0) opened.RemoveAt(0);
            return;
        }
        opened.Insert(0, next.text == "" ? "" : $"</{next.tag}>");
        if (tags.Contains(next.tag)) return;
        tags.Add(next.tag);
        tag = true;
    }

    // ---- what stands

    /// <summary>After the text was wrapped anew: prints again, unheard, what stood already, and goes on from there.</summary>
    public void Reflow(Action<char> print)
    {
        var (stood, rest, all, heard) = (typed, wait, complete, peek);
        peek = null;
        Reset();
        complete = false;
        while (!complete && (typed < stood || all || continues)) print(Next());
        (wait, peek) = (rest, heard);
    }

    /// <summary>What stands, as it was written.</summary>
    public virtual string Serialize() => string.Concat(Standing(t => !t.dynamic).Select(t => t.raw));
    /// <summary>What stands, as it is shown.</summary>
    public override string ToString() => new TextBuffer([.. Standing(_ => true)]).ToString();
    public virtual string[] ToLines() => ToString().Split('\n');

    /// <summary>The last one only as far as it has come, and behind it the end of all that is open.</summary>
    IEnumerable<TextBuffer.Token> Standing(Func<TextBuffer.Token, bool> which)
    {
        if (!started) yield break;
        var open = new Stack<TextBuffer.Token>();
        foreach (var t in buffer.tokens.Take(token.index + 1).Where(which))
        {
            if (t.type == TextToken.Tag && !t.end) open.Push(t);
            else if (t.type == TextToken.Tag) open.TryPop(out _);
            yield return t == token && index < Length(t) ? new TextBuffer.Token(t.type, t.text[..index]) : t.Copy();
        }
        foreach (var tag in open) yield return tag.closer;
    }
}
