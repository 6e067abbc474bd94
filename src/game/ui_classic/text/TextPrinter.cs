using System.Text;

namespace Clv;

/// <summary>Types a text letter by letter, and gives the delay after each. The typed part of a line is complete at any time: tags that are still open get closed behind it.</summary>
public class TextPrinter(TextBuffer buffer)
{
    /// <summary>Delay after an ordinary letter, in seconds at a text speed of 1.</summary>
    public const float delay = 0.05f;
    /// <summary>Returned if nothing was printed.</summary>
    public const char empty = '\0';
    public const char newline = '\n';

    public readonly TextBuffer buffer = buffer;
    /// <summary>The token that is being printed; null before the first letter.</summary>
    public TextBuffer.Token token;
    /// <summary>Number of the token's letters that have been printed.</summary>
    public int index;
    /// <summary>Closes the tags that are open at this point, the innermost first.</summary>
    public List<string> opened = [];
    /// <summary>Names of the line's tags, in order.</summary>
    public List<string> tags = [];
    /// <summary>Name of the link that the letters belong to.</summary>
    public string attr;
    /// <summary>The last letter, without the marks on it.</summary>
    public char glyph;
    public float wait;
    /// <summary>Whether the last letter came with a tag that the line did not have before.</summary>
    public bool tag;
    public bool complete;
    /// <summary>Whether the last output takes no column of its own, such as a mark on the letter before it.</summary>
    public bool combiner;
    public int modifiers;
    /// <summary>Called with each letter or mark that is newly printed.</summary>
    public Action<char> peek;

    readonly StringBuilder head = new();
    readonly Queue<char> pendingMarks = [];
    /// <summary>Printed letters of the original text, whose number does not depend on wrapping.</summary>
    int typedCount;

    public bool started => token != null;
    /// <summary>The typed part of the line.</summary>
    public string line => head + string.Concat(opened);
    /// <summary>Whether marks on the last letter still have to be printed.</summary>
    public bool HasMoreMarks => pendingMarks.Count > 0 || token != null && index > 0 && index < GetLength(token) && TextBuffer.Token.IsZeroWidth(token.text[index]);

    public void Reset()
    {
        token = null;
        attr = null;
        modifiers = index = typedCount = 0;
        wait = 0;
        opened.Clear();
        tags.Clear();
        head.Clear();
        pendingMarks.Clear();
    }

    /// <summary>Prints the next letter, or the next mark on the last letter.</summary>
    public char Next()
    {
        if (pendingMarks.TryDequeue(out char mark)) return AppendLetter(mark, true);
        combiner = tag = complete = false;
        if (glyph == newline) head.Clear();
        if (!Advance()) return empty;

        char previousLetter = index > 0 ? token.text[index - 1] : empty, c = token.text[index++];
        if (!token.dynamic) typedCount++;
        if (TextBuffer.Token.IsZeroWidth(c)) return AppendLetter(c, true);
        wait = GetDelayFactor(previousLetter, c) * delay * token.time;
        glyph = c;
        if (c != newline) return AppendLetter(c, false);
        tags.Clear();
        peek?.Invoke(c);
        return c;
    }

    char AppendLetter(char c, bool isMark)
    {
        combiner = isMark;
        if (isMark) wait = 0;
        head.Append(c);
        // The combining lines have to follow the second half of a surrogate pair.
        if (isMark ? char.IsLowSurrogate(c) : !char.IsHighSurrogate(c))
        {
            if ((modifiers & 1) != 0) pendingMarks.Enqueue('\u0336');
            if ((modifiers & 2) != 0) pendingMarks.Enqueue('\u0332');
        }
        peek?.Invoke(c);
        return c;
    }

    float GetDelayFactor(char previousLetter, char c) => c switch
    {
        newline => 5,
        _ when char.IsWhiteSpace(glyph) && char.IsWhiteSpace(c) => 0,
        ')' or '"' when previousLetter == '.' => 10,
        '.' or '?' or '!' or '。' or '？' or '！' or LineBreaks.EnSpace => 10,
        ',' or '，' or '、' => 5,
        ';' or '；' => 3,
        _ => 1,
    };

    // ---- tokens

    /// <summary>Returns the number of letters to type. A zero-width space only marks where a line may break.</summary>
    static int GetLength(TextBuffer.Token token) => token.type == TextToken.Tag || token.raw == "\u200B" ? 0 : token.text.Length;

    /// <summary>Moves on to the next letter. Returns false if there is none.</summary>
    bool Advance()
    {
        if (token == null)
        {
            complete = buffer.empty;
            if (complete) return false;
            EnterToken(buffer.head);
        }
        while (index >= GetLength(token))
        {
            if (token.next != null)
            {
                EnterToken(token.next);
                continue;
            }
            complete = token == buffer.tail;
            // The text has been changed in the meantime.
            if (!complete) Reset();
            return false;
        }
        return true;
    }

    void EnterToken(TextBuffer.Token next)
    {
        token = next;
        index = 0;
        if (next.type != TextToken.Tag) return;
        head.Append(next.text);
        modifiers = next.end ? modifiers & ~next.modifiers : modifiers | next.modifiers;
        // Wrapping closes a link at the end of a line, but the link continues in the next line.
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

    // ---- typed text

    /// <summary>Continues after the text was wrapped again: what had been typed is printed once more without calling <see cref="peek"/>.</summary>
    public void Reflow(Action<char> print)
    {
        var (typedBefore, remainingWait, wasComplete, listener) = (typedCount, wait, complete, peek);
        peek = null;
        Reset();
        complete = false;
        while (!complete && (typedCount < typedBefore || wasComplete || HasMoreMarks)) print(Next());
        (wait, peek) = (remainingWait, listener);
    }

    /// <summary>Returns the typed text in its original form.</summary>
    public virtual string Serialize() => string.Concat(GetPrintedTokens(t => !t.dynamic).Select(t => t.raw));
    /// <summary>Returns the typed text as it is shown.</summary>
    public override string ToString() => new TextBuffer([.. GetPrintedTokens(_ => true)]).ToString();
    public virtual string[] ToLines() => ToString().Split('\n');

    /// <summary>Returns the typed tokens, the last one only as far as it has been typed, and closing tags for all that are open.</summary>
    IEnumerable<TextBuffer.Token> GetPrintedTokens(Func<TextBuffer.Token, bool> filter)
    {
        if (!started) yield break;
        var openTags = new Stack<TextBuffer.Token>();
        foreach (var t in buffer.tokens.Take(token.index + 1).Where(filter))
        {
            if (t.type == TextToken.Tag && !t.end) openTags.Push(t);
            else if (t.type == TextToken.Tag) openTags.TryPop(out _);
            yield return t == token && index < GetLength(t) ? new TextBuffer.Token(t.type, t.text[..index]) : t.Copy();
        }
        foreach (var tag in openTags) yield return tag.closer;
    }
}
