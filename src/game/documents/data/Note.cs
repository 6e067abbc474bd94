using System.Text.RegularExpressions;
using Clv;

namespace Ziruvodo.Data;

/// <summary>One block of a note.</summary>
public class Text
{
    public string body = "", tid = "", formatted = "", condition = "";
    /// <summary>"top", "middle" or "bottom".</summary>
    public string vertical = "top";
    /// <summary>Of a spread, "left" or "right"; empty goes on where the last block ended.</summary>
    public string side = "";
    public bool wrap = true, debug = true;
    public Caret caret = Caret.nil;
}

/// <summary>Something to read that the player comes by once, in one of the documents.</summary>
public class Note : IComparable<Note>
{
    /// <summary>The running number, once it has been found; before that its place in the file.</summary>
    public int index = -1;
    public string id, document = "", resource = "", subtitle = "", subtitleTid = "", condition = "";
    /// <summary>Remembers where the note went: "notebook:7".</summary>
    public string gamevar = "";
    public int minact;
    public bool active, debug, spread, formatted, reparse, bookmark = true;
    public List<Text> texts = [];

    public int CompareTo(Note other) => index.CompareTo(other.index);

    /// <summary>Found by what happened in that act.</summary>
    internal bool IsAbout(string actName) => gamevar != "" && Regex.IsMatch(condition, $@"\b{actName}:");

    internal bool Restore(string place)
    {
        if (place.Split(':') is not [var where, var number] || !int.TryParse(number, out int found)) return false;
        (document, index, active) = (where, found, true);
        return true;
    }

    internal void Unlock(string defaultDocument, int number)
    {
        (index, active) = (number, true);
        if (document == "") document = defaultDocument;
        GameStateManager.SetGameVar(gamevar, $"{document}:{index}", true);
    }
}
