/*
 * Reads a named text of a conversation file and translates and trims it while parsing; its
 * variable change waits until ApplyVariableChange is called.
 */
using System.Xml;

namespace Clv;

/// <summary>A text that several lines of a conversation share.</summary>
public class DialogFragment
{
    public string name;
    /// <summary>In the player's language.</summary>
    public string body;
    public string variableChange;
    public string tid;

    public static DialogFragment FromXmlNode(XmlNode node)
    {
        string tid = node.GetAttribute("tid", null);
        // The body comes from InnerXml because InnerText would drop the tags inside the text.
        return new DialogFragment
        {
            name = node.GetRequiredAttribute("name"),
            variableChange = node.GetAttribute("variableChange", null),
            tid = tid,
            body = LocUtility.PostprocessNonEnglishText(TextUtils.TrimLines(LocManager.main.Loc(node.InnerXml, tid))),
        };
    }

    public void ApplyVariableChange() => GameStateManager.ApplyVariableChange(variableChange);
}
