using System.Xml;

namespace Clv;

public class DialogOption
{
    /// <summary>In the player's language.</summary>
    public string text;
    /// <summary>Replaces the options once this one was chosen. If it is null, the option's own text stays.</summary>
    public string insertedText;
    public string insertedStyle;
    public string gotoSceneName;
    public string speakerName;
    public string condition;
    public string eventName;
    public string variableChange;
    public string style = "";
    public bool center;
    public bool dividerAfter;
    /// <summary>Makes the Classic style write a space, or a line break, before the chosen text.</summary>
    public bool append, appendSingleSpace;
    public string blocking;
    public string tid;
    /// <summary>Whether the option disappears for the rest of the conversation once it was chosen.</summary>
    public bool once;
    public bool alreadyChosen;
    public bool insertedTextIsMissingSpeakerName;
    /// <summary>The English source text.</summary>
    public string us = "";

    /// <summary>Whether the text or style of the option changes when it is chosen.</summary>
    public bool ChangesWhenChosen => insertedText != null || !string.IsNullOrEmpty(insertedStyle);
    public bool IsUsedUp => once && alreadyChosen;
    public bool IsValid => !IsUsedUp && GameStateManager.CheckCondition(condition, true);

    public static DialogOption FromXmlNode(XmlNode dialogOptionNode)
    {
        var option = new DialogOption
        {
            gotoSceneName = dialogOptionNode.GetAttribute("goto", null),
            condition = dialogOptionNode.GetAttribute("condition", null),
            speakerName = dialogOptionNode.GetAttribute("speaker", null),
            insertedStyle = dialogOptionNode.GetAttribute("insertedStyle", null),
            eventName = dialogOptionNode.GetAttribute("event", null),
            variableChange = dialogOptionNode.GetAttribute("variableChange", null),
            style = dialogOptionNode.GetAttribute("style", ""),
            center = dialogOptionNode.IsTrue("center"),
            dividerAfter = dialogOptionNode.IsTrue("dividerAfter"),
            append = dialogOptionNode.IsTrue("append"),
            appendSingleSpace = dialogOptionNode.GetAttribute("append", null) == "single",
            blocking = dialogOptionNode.GetAttribute("blocking", null),
            tid = dialogOptionNode.GetAttribute("tid", null),
            once = dialogOptionNode.IsTrue("once"),
            insertedTextIsMissingSpeakerName = dialogOptionNode.IsTrue("insertedTextIsMissingSpeakerName"),
            us = dialogOptionNode.GetInnerXml(),
        };
        option.text = LocUtility.PostprocessNonEnglishText(option.ExtractInsertedText(LocManager.main.Loc(option.us, option.tid)));
        return option;
    }

    string ExtractInsertedText(string markup)
    {
        if (!markup.Contains("<insertedText")) return markup;
        var content = DialogMarkup.Parse(markup);
        foreach (var inserted in content.SelectNodes("insertedText").Cast<XmlNode>().ToList())
        {
            insertedText = inserted.InnerXml;
            content.RemoveChild(inserted);
        }
        return content.InnerXml;
    }

    public void ApplyVariableChange() => GameStateManager.ApplyVariableChange(variableChange);
}
