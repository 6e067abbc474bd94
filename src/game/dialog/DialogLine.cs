/*
 * Holds one line of a dialog scene as its XML node describes it: the translated text, the
 * condition for showing it, and the events and scripts that go with it. FromXmlNode fills it in
 * while the file is parsed and folds a surrounding "if" or "else" into the condition, so later
 * code need not know the nesting. BaseConversation then filters the lines by condition and plays
 * them in order. Chunky is separate from this path and cuts any text into DialogLineChunk pieces.
 */
using System.Text.RegularExpressions;
using System.Xml;

namespace Clv;

public class DialogLine
{
    public enum PauseTime { None, Short, Medium, Long }

    /// <summary>The position after a punctuation mark that ends a phrase.</summary>
    public const string chunkSplitPattern = @"(?<=[\.!;,\?:])";

    /// <summary>As written: a name, or "$" and the name of a variable that contains it.</summary>
    public string speakerName;
    /// <summary>In the player's language.</summary>
    public string body;
    /// <summary>
    /// BaseConversation checks the conditions of all lines of a dialog scene before it plays the
    /// first one, so an event or script of one line cannot change which later lines appear.
    /// </summary>
    public string condition;
    public string waitForCondition;
    /// <summary>
    /// Raised before the line is shown, whereas displayCompleteEvent follows once ShowLine has
    /// ended.
    /// </summary>
    public string eventToTrigger;
    /// <summary>
    /// Only the exact attribute value "false" turns this off. It asks for a "more" button after the
    /// line, which is still left out before options, before the end, or if the line has links.
    /// </summary>
    public bool pause = true;
    public string style;
    public string blocking = "";
    public string variableChange = "";
    public string meow = "";
    public bool center;
    public string filter;
    public string displayCompleteEvent;
    /// <summary>Whether words of the line can be chosen. Set again when the line is shown, because conditions may remove links.</summary>
    public bool hasHyperLinks;
    public bool caption;
    public bool doubleSpace;
    /// <summary>The English source text.</summary>
    public string us = "";
    public PauseTime hmPause;
    public bool bookmark;
    public string tid;
    public string lineid;
    public float captionStartTime;
    public bool captionFallbackLine;

    public static DialogLine FromXmlNode(XmlNode lineNode)
    {
        var line = new DialogLine
        {
            speakerName = lineNode.GetAttribute("speaker", null),
            waitForCondition = lineNode.GetAttribute("waitForCondition", null),
            eventToTrigger = lineNode.GetAttribute("event", null),
            pause = lineNode.GetAttribute("pause", null) != "false",
            style = lineNode.GetAttribute("style", null),
            blocking = lineNode.GetAttribute("blocking", ""),
            variableChange = lineNode.GetAttribute("variableChange", ""),
            meow = lineNode.GetAttribute("meow", ""),
            center = lineNode.IsTrue("center"),
            filter = lineNode.GetAttribute("filter", null),
            displayCompleteEvent = lineNode.GetAttribute("displayCompleteEvent", null),
            caption = lineNode.IsTrue("caption"),
            doubleSpace = lineNode.IsTrue("doubleSpace"),
            us = lineNode.GetInnerXml(),
            hmPause = lineNode.GetAttribute("hm-pause", null) switch
            {
                "short" => PauseTime.Short,
                "medium" => PauseTime.Medium,
                "long" => PauseTime.Long,
                _ => PauseTime.None,
            },
            bookmark = lineNode.IsTrue("bookmark"),
            tid = lineNode.GetAttribute("tid", null),
            lineid = lineNode.GetAttribute("lineid", null),
            captionStartTime = Maths.ToFloat(lineNode.GetAttribute("captionStartTime", null)),
            captionFallbackLine = lineNode.IsTrue("captionFallbackLine"),
            condition = GetCondition(lineNode),
        };
        // Tests the source text, so the first value does not depend on the translation. PlayLine
        // later looks for "<link" in the formatted text instead.
        line.hasHyperLinks = line.us.Contains("<hyperlink");
        line.body = TextUtils.TrimLines(LocManager.main.Loc(line.us, line.tid));
        // Glitch lines and lines with keep_underscores stay as translated and trimmed. Only the
        // line's own style attribute counts here.
        if (line.style != "zaveri-glitch" && !lineNode.IsTrue("keep_underscores")) line.body = LocUtility.PostprocessNonEnglishText(line.body);
        return line;
    }

    /// <summary>Combines the line's own condition with that of the "if" or "else" element around it.</summary>
    static string GetCondition(XmlNode lineNode)
    {
        string ownCondition = lineNode.GetAttribute("condition", null);
        string outerCondition = lineNode.ParentNode?.Name switch
        {
            "if" => lineNode.ParentNode.GetRequiredAttribute("condition"),
            "else" => Negate(lineNode.ParentNode.ParentNode.GetRequiredAttribute("condition")),
            _ => null,
        };
        // With "a" on the "if" element and "b" on the line, the result is "(a)+(b)"; the
        // parentheses keep each part whole. An "else" sits inside its "if", hence the grandparent
        // above, and turns "a" into "!(a)". Only the directly enclosing element is considered.
        if (outerCondition == null) return ownCondition;
        return ownCondition == null ? outerCondition : $"({outerCondition})+({ownCondition})";
    }

    static string Negate(string condition) => condition.StartsWith('!') ? condition[1..] : $"!({condition})";

    public void ApplyVariableChange() => GameStateManager.ApplyVariableChange(variableChange);

    /// <summary>Splits a text into phrases, each with its punctuation mark.</summary>
    public static DialogLineChunk[] Chunky(string speaker, string text) =>
        [.. Regex.Split(text, chunkSplitPattern).Where(piece => piece != "").Select(piece => new DialogLineChunk { speaker = speaker, text = piece })];

    /// <summary>
    /// A "&lt;" written as "&amp;lt;" does not count.
    /// </summary>
    public static bool ContainsXML(string s) => s.Contains('<');
}

/// <summary>A phrase of a line.</summary>
public class DialogLineChunk
{
    public string speaker;
    /// <summary>
    /// Keeps the space after the previous mark: "Well, yes." becomes "Well," and " yes.".
    /// </summary>
    public string text;
}
