/*
 * Checks one conversation's XML without playing it, and adds each problem to the caller's list
 * with path and line. Run parses the document and collects the scene names before it walks the
 * elements, because Ways compares targets with them. Names, Ways and Parts each inspect one
 * element, and look references up in StoryNames, in the scenes or in the document itself. Embedded
 * scripts go to ScriptCheck, which receives the same list.
 */
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Clv;

/// <summary>Finds what a conversation would stumble over when it is played.</summary>
public partial class ConversationCheck(TextAsset document, StoryNames names, List<string> problems)
{
    XElement root;
    HashSet<string> scenes;

    public void Run()
    {
        try
        {
            // Without SetLineInfo the elements would carry no line numbers for Report.
            root = XDocument.Parse(document.text, LoadOptions.SetLineInfo | LoadOptions.PreserveWhitespace).Root;
        }
        catch (XmlException failure)
        {
            // Malformed XML yields this single problem, since there is no tree to walk.
            problems.Add($"{document.path}:{failure.LineNumber}: {failure.Message}");
            return;
        }
        // The end scene is added by hand, so a way to it is accepted without an element that
        // declares it.
        scenes = [.. root.Elements("scene").Select(scene => scene.Attribute("name")?.Value).Append(DialogManager.END_SCENE_NAME)];
        if (!scenes.Contains(DialogManager.FIRST_SCENE_NAME)) Report(root, $"There is no scene \"{DialogManager.FIRST_SCENE_NAME}\"");
        foreach (var element in root.DescendantsAndSelf())
        {
            Names(element);
            Ways(element);
            Parts(element);
            // Joins only the element's own text. Text inside children is checked when the walk
            // reaches them, so it is not reported twice.
            foreach (Match place in Variable().Matches(string.Concat(element.Nodes().OfType<XText>().Select(text => text.Value))))
                Report(element, names.Variable(place.Groups[1].Value));
        }
        // The first element with an identifier is not reported: three that share one give two
        // problems.
        foreach (var twice in root.Descendants().Where(e => e.Attribute("tid") != null).GroupBy(e => e.Attribute("tid").Value).SelectMany(same => same.Skip(1)))
            Report(twice, $"The identifier \"{twice.Attribute("tid").Value}\" stands there twice");
    }

    /// <summary>Variables, events and people.</summary>
    void Names(XElement element)
    {
        string Value(string attribute) => element.Attribute(attribute)?.Value;
        Report(element, names.Condition(Value("condition")));
        Report(element, names.Condition(Value("waitForCondition")));
        Report(element, names.Changes(Value("variableChange")));
        foreach (string attribute in new[] { "event", "displayCompleteEvent", "endingEvent" }) Report(element, names.Events(Value(attribute)));
        foreach (string attribute in new[] { "capture", "seed-offset" })
            if (Value(attribute) is { } variable) Report(element, names.Variable(variable));
        // "$host" is checked as the variable "host". Other speakers are put in upper case before
        // the comparison.
        if (Value("speaker") is { } speaker)
            Report(element, speaker.StartsWith('$') ? names.Variable(speaker[1..]) : StoryNames.Known("speaker in SpeakerNames.json", speaker.ToUpperInvariant(), names.speakers));
        switch (element.Name.LocalName)
        {
            case "setGameVar" or "variable": Report(element, names.Variable(Value("name") ?? "?")); break;
            case "triggerEvent": Report(element, names.Events(Value("name"))); break;
            case "audioFade" when Value("clip") != "all": Report(element, StoryNames.Known("sound in the scene", Value("clip"), names.sounds)); break;
        }
        // A script can stand in a "blocking" attribute or be the content of a "blocking" element.
        if (Value("blocking") is { } script) Script(element, script);
        if (element.Name == "blocking") Script(element, element.Value);
    }

    void Script(XElement element, string script) =>
        new ScriptCheck(new TextAsset("", script, document.path), names, problems, ((IXmlLineInfo)element).LineNumber - 1).Run();

    /// <summary>Where scenes and answers lead.</summary>
    void Ways(XElement element)
    {
        foreach (string attribute in new[] { "nextScene", "skimmingScene", "goto" }) Way(element, attribute);
        switch (element.Name.LocalName)
        {
            // "sceneName" takes precedence over "scene" when both are present.
            case "goto": Way(element, element.Attribute("sceneName") != null ? "sceneName" : "scene"); break;
            case "hyperlink": Way(element, "scene"); break;
            case "chaosGotoScene": Way(element, "name"); break;
            case "chaosGoto": Report(element, StoryNames.Known("condition group", element.Attribute("seed")?.Value ?? "", names.groups)); break;
            case "include": Report(element, StoryNames.Known("conversation in the scene", element.Attribute("conversation")?.Value ?? "", names.conversations)); break;
            // The order matters: an answer without a "goto" gets only this message, even if it
            // also stands in the wrong place.
            case "option" when element.Attribute("goto") == null: Report(element, "This answer leads nowhere: it needs a \"goto\""); break;
            case "option" when element.Parent.Name != "scene": Report(element, "Nobody will be offered this answer: it must stand in the scene itself"); break;
        }
    }

    void Way(XElement element, string attribute)
    {
        if (element.Attribute(attribute)?.Value is not { } scene) return;
        // Only a "goto" element may name its scene through a variable. Elsewhere a leading "$" is
        // taken as part of the scene's name.
        Report(element, scene.StartsWith('$') && element.Name == "goto" ? names.Variable(scene[1..]) : StoryNames.Known("scene", scene, scenes));
    }

    /// <summary>Templates, random texts and fragments.</summary>
    void Parts(XElement element)
    {
        // Elements with children are passed over, as is everything inside the template sections.
        if (element.HasElements || element.Ancestors().Any(above => above.Name.LocalName is "templates" or "templateValues")) return;
        IReadOnlyCollection<string> Named(string list, string entry) => [.. root.Elements(list).Elements(entry).Select(e => e.Attribute("name")?.Value)];
        switch (element.Name.LocalName)
        {
            // Templates are known by their element names, whereas sets and fragments are known by
            // their "name" attributes.
            case "template": Known("template", [.. root.Elements("templates").Elements().Select(group => group.Name.LocalName)]); break;
            case "randomText": Known("set of texts", Named("randomTextSets", "set"), "set"); break;
            // Directly inside "fragments" the element is a definition, not a use.
            case "fragment" when element.Parent.Name != "fragments": Known("fragment", Named("fragments", "fragment")); break;
        }

        void Known(string kind, IReadOnlyCollection<string> all, string attribute = "name") =>
            Report(element, StoryNames.Known(kind, element.Attribute(attribute)?.Value ?? "", all));
    }

    void Report(XElement element, IEnumerable<string> found)
    {
        foreach (string problem in found) Report(element, problem);
    }

    void Report(XElement element, string problem)
    {
        // Null stands for no problem, so callers can pass on the result of a lookup unchecked.
        if (problem != null) problems.Add($"{document.path}:{((IXmlLineInfo)element).LineNumber}: {problem}");
    }

    /// <summary>
    /// The lazy group ends at the first closing brace, so "${a} and ${b}" gives "a" and "b"
    /// separately.
    /// </summary>
    [GeneratedRegex(@"\$\{(.*?)\}")]
    private static partial Regex Variable();
}
