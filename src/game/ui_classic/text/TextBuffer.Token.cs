namespace Clv;

public enum TextToken { Text, Space, Newline, Tag }

public partial class TextBuffer
{
    /// <summary>A word, a run of spaces, a newline or a tag.</summary>
    public class Token
    {
        const string LayoutTags = " s u center centerSymbol right ";

        public Token next;
        public readonly TextToken type;
        /// <summary>Value of a tag: the part behind its first "=".</summary>
        public readonly string attr = "";
        /// <summary>The original text.</summary>
        public readonly string raw;
        /// <summary>The token in the text that is shown; empty for <see cref="LayoutTags"/>.</summary>
        public readonly string text;
        /// <summary>Name of a tag.</summary>
        public readonly string tag = "";
        public int index = -1;
        /// <summary>Width in columns.</summary>
        public readonly int length;
        /// <summary>1 for strikethrough, 2 for underline.</summary>
        public readonly int modifiers;
        /// <summary>Whether the token was added by wrapping. The next wrap removes it.</summary>
        public bool dynamic;
        /// <summary>Whether the token is a closing tag.</summary>
        public readonly bool end;
        /// <summary>Factor on the delay after each letter of the token.</summary>
        public float time = 1;
        /// <summary>0 for centred, 1 for right-aligned, -1 for neither.</summary>
        public readonly int alignment = -1;

        public Token(TextToken type, string raw)
        {
            this.type = type;
            this.raw = text = raw;
            if (type != TextToken.Tag)
            {
                length = raw.Sum(GetColumns);
                return;
            }
            int position = 0;
            for (; position < raw.Length && (raw[position] is '<' or '/' || char.IsLetter(raw[position])); position++)
                if (raw[position] == '/') end = true;
                else if (raw[position] != '<') tag += raw[position];
            int equals = raw.IndexOf('=');
            if (equals >= 0 && equals < raw.Length - 1) attr = raw[(equals + 1)..^1];
            modifiers = tag switch { "s" => 1, "u" => 2, _ => 0 };
            alignment = tag switch { "center" or "centerSymbol" => 0, "right" => 1, _ => -1 };
            if (LayoutTags.Contains($" {tag} ")) text = "";
        }

        /// <summary>Whether a line may end here.</summary>
        public bool breakpoint => type is TextToken.Space or TextToken.Newline;
        public bool center => tag == "center";
        public bool right => tag == "right";
        public bool s => tag == "s";
        public bool u => tag == "u";
        public Token opener => Copy();
        public Token closer => new(type, $"</{tag}>") { dynamic = dynamic };

        public override string ToString() => text;
        public virtual Token Copy() => new(type, raw) { dynamic = dynamic };
        public virtual Token ToDynamic() => new(type, raw) { dynamic = true };

        public virtual string DebugString()
        {
            if (type == TextToken.Newline) return "{newline}\r";
            if (type != TextToken.Space) return TextUtils.EscapeTags(raw);
            if (length == 1) return "▪";
            string padding = new(' ', Math.Max(0, length - length.ToString().Length) / 2);
            return $"{{{padding}{length}{padding}}}";
        }

        /// <summary>Whether this code unit takes no column: it is invisible, a mark on the previous letter, or the second half of a surrogate pair.</summary>
        public static bool IsZeroWidth(char c) => GetColumns(c) == 0;

        /// <summary>Returns the number of columns that a code unit takes. Square glyphs, such as Chinese ones, take two. Of a surrogate pair, only the first half counts.</summary>
        public static int GetColumns(char c) => char.IsLowSurrogate(c) ? 0 : char.IsHighSurrogate(c) ? 2 : GlyphColumns.Count(c);

        public static bool IsSpace(char c) => c is '\t' or ' ' or '\u200B' or '\u3000' or LineBreaks.EnSpace;

        public static void Link(Token[] tokens, int start, int offset)
        {
            for (int i = start; i < tokens.Length; i++)
            {
                tokens[i].next = i + 1 < tokens.Length ? tokens[i + 1] : null;
                tokens[i].index = offset + i;
            }
        }

        public static void Unlink(Token[] tokens)
        {
            foreach (var token in tokens) (token.next, token.index) = (null, -1);
        }
    }
}
