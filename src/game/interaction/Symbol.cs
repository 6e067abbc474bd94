/*
 * Translates action names into one-character strings through a single table, which is filled once
 * during static initialisation and exposed only through a read-only interface.
 */
namespace Clv;

/// <summary>The pictures of actions: each name stands for a letter of the symbol font.</summary>
public static class Symbol
{
    /// <summary>
    /// Keys and values are both case-sensitive: "Look" gives "A" but "Eject" gives "a", and "look"
    /// isn't found. Indexing with an unknown name throws KeyNotFoundException, so use TryGetValue
    /// for names that may be missing. Repeating a key in this initialiser raises no error; the
    /// later entry silently replaces the earlier one.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, string> lookup = new Dictionary<string, string>
    {
        ["Circle"] = "0", ["Alert"] = "1", ["Question"] = "2", ["Umbrella"] = "3",
        ["Degauss"] = "4", ["Lamp"] = "5", ["Look"] = "A", ["Talk"] = "B",
        ["Travel"] = "C", ["Companion"] = "D", ["Skull"] = "E", ["Notes"] = "F",
        ["Audio"] = "G", ["Write"] = "H", ["Record"] = "I", ["Tv"] = "J",
        ["Phone"] = "K", ["Nap"] = "L", ["RadioOn"] = "M", ["RadioOff"] = "N",
        ["Light"] = "O", ["Grab"] = "P", ["Dial"] = "Q", ["Sniff"] = "R",
        ["Up"] = "S", ["Down"] = "T", ["Left"] = "U", ["Right"] = "V",
        ["UturnLeft"] = "W", ["UturnRight"] = "X", ["Spin"] = "Y", ["Insert"] = "Z",
        ["Eject"] = "a", ["Cancel"] = "b", ["Breaker"] = "c", ["Enter"] = "d",
        ["Exit"] = "e", ["MainMenu"] = "f", ["Notebook"] = "g", ["Videotape"] = "h",
        ["Audiotape"] = "i", ["Debug"] = "j", ["FastForward"] = "k",
    };
}
