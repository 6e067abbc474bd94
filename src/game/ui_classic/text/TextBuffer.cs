using System.Text;

namespace Clv;

/// <summary>A text as tokens. It can be wrapped to a number of columns, typed letter by letter, and converted back to its original form.</summary>
public partial class TextBuffer
{
    /// <summary>Tokens that were appended together, and can be removed together.</summary>
    public class Fragment
    {
        public Token prev, head, tail;
    }

    /// <summary>Number of changes so far.</summary>
    public int version;
    public Token[] tokens = [];

    public TextBuffer() { }
    public TextBuffer(Token[] tokens) => SetTokens(tokens);
    public TextBuffer(string text) : this(Tokenize(text)) { }
    public TextBuffer(TextBuffer buffer) : this(Array.ConvertAll(buffer.tokens, t => t.Copy())) { }

    void SetTokens(Token[] tokens)
    {
        this.tokens = tokens;
        Token.Link(tokens, 0, 0);
    }

    public bool empty => tokens.Length == 0;
    public int length => tokens.Length;
    public Token head => empty ? null : tokens[0];
    public Token tail => empty ? null : tokens[^1];

    /// <summary>Returns the text for display, without tags for layout. Each letter that is struck through or underlined is followed by a combining line.</summary>
    public override string ToString()
    {
        var result = new StringBuilder();
        int modifiers = 0;
        foreach (var token in tokens)
        {
            if (token.type == TextToken.Tag)
            {
                modifiers = token.end ? modifiers & ~token.modifiers : modifiers | token.modifiers;
                result.Append(token.text);
                continue;
            }
            string text = token.text;
            if ((modifiers & 1) != 0) text = TextUtils.Strikethrough(text);
            if ((modifiers & 2) != 0) text = TextUtils.Underline(text);
            result.Append(text);
        }
        return result.ToString();
    }

    public virtual void Clear()
    {
        tokens = [];
        version++;
    }

    /// <summary>Wraps the text and returns the column at which the last line ends. The first line begins at <paramref name="offset"/>.</summary>
    public virtual int Wrap(int width, int offset = 0)
    {
        SetTokens(Wrap(tokens, width, offset));
        version++;
        int last = Array.FindLastIndex(tokens, t => t.type == TextToken.Newline);
        return tokens.Skip(last + 1).Sum(t => t.length) + (last < 0 ? offset : 0);
    }

    /// <summary>Wraps a text that is shown at once. The space before a break is removed, because it would shift a centred line.</summary>
    public static string Wrap(string text, int columns)
    {
        var buffer = new TextBuffer(text);
        buffer.Wrap(columns);
        return buffer.ToString().Replace(" \n", "\n");
    }

    /// <summary>Wraps a text into as few lines as <see cref="Wrap(string, int)"/>, but of similar length.</summary>
    public static string WrapBalanced(string text, int columns)
    {
        string wrapped = Wrap(text, columns), tighter = wrapped;
        for (int lines = wrapped.Count(c => c == '\n'); tighter.Count(c => c == '\n') == lines && columns > 1; tighter = Wrap(text, --columns)) wrapped = tighter;
        return wrapped;
    }

    public virtual Fragment Append(Token[] newTokens)
    {
        var fragment = new Fragment { prev = tail, head = newTokens.FirstOrDefault(), tail = newTokens.LastOrDefault() };
        if (newTokens.Length == 0) return fragment;
        Token.Link(newTokens, 0, tokens.Length);
        if (!empty) tail.next = newTokens[0];
        tokens = [.. tokens, .. newTokens];
        version++;
        return fragment;
    }

    public virtual Fragment Append(TextBuffer buffer) => Append(buffer.tokens);
    public virtual Fragment Append(string text) => Append(Tokenize(text));

    public virtual void Remove(Fragment fragment)
    {
        if (fragment.head == null) return;
        SetTokens([.. tokens[..fragment.head.index], .. tokens[(fragment.tail.index + 1)..]]);
        version++;
    }

    /// <summary>Returns the original text, without the changes that wrapping has made.</summary>
    public virtual string Serialize() => string.Concat(tokens.Where(t => !t.dynamic).Select(t => t.raw));

    public virtual string DebugString() => string.Join(", ", tokens.Select(t => t.DebugString())).Replace(", ▪, ", "▪");

    public virtual void DebugConsole(string mode = "")
    {
        if (!DebugManager.LoggingEnabled(DebugMask.Text)) return;
        DebugManager.Log($"{mode}...\n" + string.Join('\n', DebugString().Split('\r').Select(row => "\t" + (row.StartsWith(", ") ? row[2..] : row))), DebugMask.Text);
    }

    public virtual string[] ToLines() => ToString().Split('\n');

    // ---- tokens

    public static Token[] Tokenize(string text)
    {
        var tokens = new List<Token>();
        int start = 0;
        for (int i = 0; i < text.Length; i = start)
        {
            start = FindTokenEnd(text, i, out var type);
            tokens.Add(new Token(type, text[i..start]));
        }
        return [.. tokens];
    }

    /// <summary>Returns the index behind the token that begins at <paramref name="start"/>.</summary>
    static int FindTokenEnd(string text, int start, out TextToken type)
    {
        int end = start + 1;
        if (text[start] == '<')
        {
            type = TextToken.Tag;
            int close = text.IndexOf('>', start);
            return close < 0 ? text.Length : close + 1;
        }
        type = text[start] == '\n' ? TextToken.Newline : Token.IsSpace(text[start]) ? TextToken.Space : TextToken.Text;
        if (type == TextToken.Newline) return end;
        while (end < text.Length && text[end] is not ('<' or '\n') && Token.IsSpace(text[end]) == (type == TextToken.Space)) end++;
        return end;
    }

    public static Token[] Wrap(Token[] tokens, int width, int offset = 0) => tokens.Length == 0 ? tokens : new Wrapper(width, offset).Wrap(tokens);

    /// <summary>Breaks lines between words, closes and reopens tags at each break, and pads lines that are centred or right-aligned.</summary>
    sealed class Wrapper(int width, int offset)
    {
        readonly List<Token> wrapped = [];
        readonly Stack<Token> openTags = [];
        int column = offset, lineStart, alignment = -1;
        bool alignmentEnds;

        public Token[] Wrap(Token[] tokens)
        {
            for (int i = 0; i < tokens.Length; i++)
            {
                var token = tokens[i];
                if (token.dynamic) continue;
                if (token.type == TextToken.Newline)
                {
                    BreakLine(token);
                    continue;
                }
                if (token.type == TextToken.Text && column + GetWordLength(tokens, i) > width) BreakLine(new Token(TextToken.Newline, "\n") { dynamic = true });
                if (token.type == TextToken.Tag) TrackTag(token);
                column += token.length;
                wrapped.Add(token);
            }
            AlignLine();
            return [.. wrapped];
        }

        /// <summary>Returns the length of a word, with everything that must not be separated from it.</summary>
        int GetWordLength(Token[] tokens, int wordStart)
        {
            int length = 0;
            // Breaks from an earlier wrap don't count: the word may fit now.
            for (int i = wordStart; i < tokens.Length && (tokens[i].dynamic || !tokens[i].breakpoint); i++)
                if (!tokens[i].dynamic) length += tokens[i].length;
            return length;
        }

        void TrackTag(Token tag)
        {
            if (tag.alignment >= 0)
            {
                if (tag.end) alignmentEnds = true;
                else alignment = tag.alignment;
            }
            else if (!tag.end) openTags.Push(tag.ToDynamic());
            // There may be a closing tag without an opening one.
            else openTags.TryPop(out _);
        }

        void BreakLine(Token newline)
        {
            AlignLine();
            foreach (var tag in openTags) wrapped.Add(tag.closer);
            wrapped.Add(newline);
            lineStart = wrapped.Count;
            foreach (var tag in openTags.Reverse()) wrapped.Add(tag.opener);
            column = 0;
            if (alignmentEnds) alignment = -1;
            alignmentEnds = false;
        }

        void AlignLine()
        {
            int indent = alignment switch { 0 => (width - column) / 2, 1 => width - column, _ => 0 };
            char space = LocManager.main.SpaceChar;
            indent /= Token.GetColumns(space);
            if (indent > 0) wrapped.Insert(lineStart, new Token(TextToken.Space, new string(space, indent)) { dynamic = true, time = 0 });
        }
    }
}
