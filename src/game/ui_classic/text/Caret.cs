/*
 * Marks a text cell by value: assignment copies it, so a link can move its own start to a new line
 * without moving the text area's caret.
 */
namespace Clv;

/// <summary>A position in a text: column and line.</summary>
public struct Caret(int x, int y) : IEquatable<Caret>
{
    public static readonly Caret nil = new(-1, -1);

    public int x = x, y = y;

    public void Disable() => this = nil;
    public void Newline()
    {
        x = 0;
        y++;
    }

    public static bool operator ==(Caret a, Caret b) => a.Equals(b);
    public static bool operator !=(Caret a, Caret b) => !a.Equals(b);
    public readonly bool Equals(Caret other) => x == other.x && y == other.y;
    public override readonly bool Equals(object other) => other is Caret caret && Equals(caret);
    /// <summary>
    /// Different carets can share a hash: (2, 3) and (3, 2) both give 1, so only Equals decides.
    /// </summary>
    public override readonly int GetHashCode() => x ^ y;
    public override readonly string ToString() => $"{x}, {y}";
}
