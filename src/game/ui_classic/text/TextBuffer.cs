namespace Clv;

public enum TextToken { Text, Space, Newline, Tag }

/// <summary>A text as tokens: wrapped to columns, and turned back.</summary>
public class TextBuffer
{
    public int version;

    public TextBuffer() { }
    public TextBuffer(string text) => this.text = text;
    readonly string text = "";

    public virtual int Wrap(int width, int offset = 0) => 0;
    public virtual string Serialize() => text;
    public override string ToString() => text;
    public virtual string[] ToLines() => text.Split('\n');
}
