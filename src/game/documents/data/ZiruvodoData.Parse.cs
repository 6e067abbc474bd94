/*
 * Builds a new ZiruvodoData from the XML file of notes. Parse goes through the note elements in
 * file order, ReadNote reads their attributes and ReadText their blocks of text. Nothing here
 * tells what the player has found: notes start inactive, and GetNewNotes activates them later. A
 * missing id, a malformed caret or a number that can't be parsed throws, so the whole file then
 * fails to load.
 */
using System.Globalization;
using System.Xml;
using Clv;

namespace Ziruvodo.Data;

// Reads the notes from their file.
public partial class ZiruvodoData
{
    public static ZiruvodoData Parse(TextAsset source)
    {
        var file = XmlUtils.Parse(source);
        var data = new ZiruvodoData();
        foreach (XmlElement element in file.DocumentElement.SelectNodes("note")) data.notes.Add(ReadNote(element, data.notes.Count));
        return data;
    }

    static Note ReadNote(XmlElement element, int position)
    {
        string Read(string name) => element.GetAttribute(name);
        int ReadNumber(string name, int defaultValue) => element.HasAttribute(name) ? ParseNumber(Read(name)) : defaultValue;
        // A missing attribute reads as an empty string, so each flag is compared with the value
        // that differs from its default: bookmark is true unless it is "false", spread only if it
        // is "true".
        return new Note
        {
            id = element.HasAttribute("id") ? Read("id") : throw new FormatException($"Note {position} has no id"),
            index = ReadNumber("index", position),
            minact = ReadNumber("minact", 0),
            gamevar = Read("gamevar"),
            condition = Read("condition"),
            document = Read("document"),
            // A page with drawn English text can have a second version for other languages.
            resource = Read(LocManager.main.NotEnglish && element.HasAttribute("resource_nonus") ? "resource_nonus" : "resource"),
            subtitle = Read("subtitle"),
            subtitleTid = Read("subtitleTid"),
            spread = Read("spread") == "true",
            bookmark = Read("bookmark") != "false",
            debug = Read("debug") == "true",
            reparse = Read("reparse") == "true",
            texts = [.. element.SelectNodes("text").Cast<XmlElement>().Select(ReadText)],
        };
    }

    static Text ReadText(XmlElement element)
    {
        // InnerXml keeps the tags inside the text. An underscore in the file stands for a space at
        // which lines don't break.
        var text = new Text
        {
            body = element.InnerXml.Replace('_', '\u00A0'),
            tid = element.GetAttribute("tid"),
            condition = element.GetAttribute("condition"),
            side = element.GetAttribute("side"),
            wrap = element.GetAttribute("wrap") != "false",
            debug = element.GetAttribute("debug") != "false",
        };
        if (element.HasAttribute("vertical")) text.vertical = element.GetAttribute("vertical");
        if (!element.HasAttribute("caret")) return text;
        if (element.GetAttribute("caret").Split(',') is not [var x, var y]) throw new FormatException($"The caret \"{element.GetAttribute("caret")}\" is not valid: it needs two numbers, such as \"4,2\"");
        text.caret = new Caret(ParseNumber(x), ParseNumber(y));
        // A block placed at a caret never wraps, whatever its wrap attribute says.
        text.wrap = false;
        return text;
    }

    static int ParseNumber(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
}
