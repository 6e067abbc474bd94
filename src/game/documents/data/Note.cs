using System.Text.RegularExpressions;
using Clv;

namespace Ziruvodo.Data;

/// <summary>One block of text in a note.</summary>
public class Text
{
    public string body = "", tid = "", formatted = "", condition = "";
    /// <summary>Vertical position on the page: "top", "middle" or "bottom".</summary>
    public string vertical = "top";
    /// <summary>Page of a spread: "left" or "right". If empty, the block follows the previous one.</summary>
    public string side = "";
    public bool wrap = true, debug = true;
    public Caret caret = Caret.nil;
}

/// <summary>A note that the player finds once, and can then read in one of the documents.</summary>
public class Note : IComparable<Note>
{
    /// <summary>Position in the file. Once the player has found the note, the number by which notes are sorted.</summary>
    public int index = -1;
    public string id, document = "", resource = "", subtitle = "", subtitleTid = "", condition = "";
    /// <summary>Name of the variable that stores the note's document and number, such as "notebook:7".</summary>
    public string gamevar = "";
    public int minact;
    public bool active, debug, spread, formatted, reparse, bookmark = true;
    public List<Text> texts = [];

    public int CompareTo(Note other) => index.CompareTo(other.index);

    /// <summary>Whether the condition for finding the note depends on an act's variables.</summary>
    internal bool DependsOnAct(string actName) => gamevar != "" && Regex.IsMatch(condition, $@"\b{actName}:");

    internal bool Restore(string savedPosition)
    {
        if (savedPosition.Split(':') is not [var documentName, var number] || !int.TryParse(number, out int savedIndex)) return false;
        (document, index, active) = (documentName, savedIndex, true);
        return true;
    }

    internal void Unlock(string defaultDocument, int number)
    {
        (index, active) = (number, true);
        if (document == "") document = defaultDocument;
        GameStateManager.SetGameVar(gamevar, $"{document}:{index}", true);
    }
}
