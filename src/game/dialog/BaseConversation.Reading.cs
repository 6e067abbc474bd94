/*
 * Fills the conversation's fields from an XML file. ParseConversationXml is the entry: it loads
 * the document, reads the root's attributes and the scenes, checks that the first scene exists,
 * and then has the other methods collect templates, random texts and fragments. Debug data is only
 * gathered in debug mode. Scenes are replaced by each call, while fades and debug lists are added
 * to, so a conversation object should be read once.
 */
using System.Xml;

namespace Clv;

public abstract partial class BaseConversation
{
    /// <summary>Reads a conversation file. Fails with an <see cref="XmlException"/> or another exception if the file has a mistake.</summary>
    public void ParseConversationXml(TextAsset conversationXmlFile, List<string> stripTags = null)
    {
        fileName = conversationXmlFile.Name.EndsWith(".xml") ? conversationXmlFile.Name : conversationXmlFile.Name + ".xml";
        string text = conversationXmlFile.Text;
        // Tags are stripped from the raw text, before parsing, so they never become nodes. Null
        // means that nothing is stripped.
        var document = XmlUtils.Parse(stripTags == null ? text : TextUtils.StripTagList(text, stripTags), conversationXmlFile.Path);
        // As an XmlNode: the method of XmlElement would take the default value for a namespace.
        XmlNode root = document.DocumentElement;

        endingEvent = root.GetAttribute("endingEvent", "");
        // Without the attribute the format stays as it was. "Single" in any case gives Single, and
        // any other name gives Default.
        if (root.GetAttribute("format", null) is { } formatName)
            format = formatName.ToLowerInvariant() == "single" ? ConversationFormat.Single : ConversationFormat.Default;
        foreach (XmlNode fade in root.SelectNodes("endingAudioEvents/audioFade")) endingAudioFadeEvents.Add(DialogAudioFadeEvent.FromXmlNode(fade));
        scenes = GetScenesFromXml(document);
        // The present value serves as the default, so a file without the attribute keeps it.
        globalStyle = root.GetAttribute("globalStyle", globalStyle);
        if (!scenes.ContainsKey(DialogManager.FIRST_SCENE_NAME))
            throw new XmlException($"Every conversation must have a '{DialogManager.FIRST_SCENE_NAME}' scene.");
        currentTemplateSet.ParseTemplateData(root, fileName);
        ParseRandomTextData(root);
        ParseFragmentData(root);
        if (DebugManager.Debug) ParseDebugEndingData(root);
    }

    public static Dictionary<string, DialogScene> GetScenesFromXml(XmlDocument conversationXmlDoc)
    {
        var scenes = new Dictionary<string, DialogScene>();
        foreach (XmlNode node in conversationXmlDoc.DocumentElement.SelectNodes("scene"))
        {
            var scene = DialogScene.FromXmlNode(node);
            // Scenes are looked up by name, so a second one with the same name is refused rather
            // than dropped unnoticed.
            if (!scenes.TryAdd(scene.name, scene)) throw new XmlException("Duplicate scene name: " + scene.name);
        }
        return scenes;
    }

    public void ParseRandomTextData(XmlNode docRoot)
    {
        if (docRoot.SelectSingleNode("randomTextSets") is not { } setsNode) return;
        // Unlike scenes, a later set with the same name replaces the earlier one.
        foreach (XmlNode set in setsNode.SelectNodes("set"))
            randomTextSets[set.GetRequiredAttribute("name")] = [.. set.SelectNodes("text").Cast<XmlNode>()];
    }

    public void ParseFragmentData(XmlNode docRoot)
    {
        if (docRoot.SelectSingleNode("fragments") is not { } fragmentsNode) return;
        foreach (XmlNode node in fragmentsNode.SelectNodes("fragment"))
        {
            var fragment = DialogFragment.FromXmlNode(node);
            fragments[fragment.name] = fragment;
        }
    }

    /// <summary>Collects what developers get when they skip the conversation: all changes that are marked with debug="true".</summary>
    public void ParseDebugEndingData(XmlNode docRoot)
    {
        // Includes the root itself. The comparison is exact, so "True" is not found.
        foreach (XmlNode node in docRoot.SelectNodes("descendant-or-self::*[@debug='true']"))
        {
            AddIfNotNull(debugEndingEvents, node.GetAttribute("event", null));
            // Splits "a=1,,b=2" into "a=1" and "b=2", the same name=value form that setGameVar
            // gets below.
            debugEndingGamevars.AddRange(node.GetAttribute("variableChange", "").Split(',', StringSplitOptions.RemoveEmptyEntries));
            AddIfNotNull(debugEndingBlocking, node.GetAttribute("blocking", null));
            // Adds to what the attributes gave: a marked triggerEvent that also has an event
            // attribute contributes two events.
            switch (node.Name)
            {
                case "setGameVar": debugEndingGamevars.Add($"{node.GetRequiredAttribute("name")}={node.GetRequiredAttribute("value")}"); break;
                case "blocking": debugEndingBlocking.Add(node.InnerText); break;
                case "triggerEvent": debugEndingEvents.Add(node.GetRequiredAttribute("name")); break;
                case "audioFade": debugEndingAudioEvents.Add(DialogAudioFadeEvent.FromXmlNode(node)); break;
            }
        }

        static void AddIfNotNull(List<string> list, string text)
        {
            if (text != null) list.Add(text);
        }
    }
}
