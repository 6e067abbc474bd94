/*
 * Parses a conversation and examines every element of it for misplaced commands, dead ends,
 * unknown names and repeated identifiers. Run loads the tree and the scene names first, since the
 * other checks depend on both fields, and then sends each element through them. Names that need
 * the whole scene or story to judge are handed to the shared names object together with their
 * source line. Scripts inside the conversation go to a ScriptCheck.
 */
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Clv;

/// <summary>Finds mistakes in a conversation that would otherwise only show while it is played.</summary>
public partial class ConversationCheck(TextAsset document, SceneNames names)
{
    /// <summary>Accepted names of elements and attributes.</summary>
    static readonly HashSet<string> knownNames = [.. DialogSpecialNodes.formattingTags, "conversation", "line", "blocking", "debug", .. CodeNames.All
        .Where(m => m.Text != null && (m.Caller.Name.StartsWith("Dialog") || m.Caller == typeof(BaseConversation)))
        .SelectMany(m => Word().Matches(m.Text).Select(match => match.Value))];

    /// <summary>Commands that are only executed directly in a dialog scene, "audioFade" also in "endingAudioEvents".</summary>
    static readonly HashSet<string> commands = ["goto", "chaosGoto", "setGameVar", "triggerEvent", "audioFade", "blocking"];

    /// <summary>
    /// Set at the start of Run. The checks use it to look beyond their own element.
    /// </summary>
    XElement root;
    /// <summary>
    /// The valid destinations, including the end scene, which needs no element of its own.
    /// </summary>
    HashSet<string> scenes;

    public void Run()
    {
        try
        {
            // GetSource and CheckScript depend on the line information requested here.
            root = XDocument.Parse(document.Text, LoadOptions.SetLineInfo | LoadOptions.PreserveWhitespace).Root;
        }
        catch (XmlException failure)
        {
            // Without a tree nothing else can be checked, so the syntax error is the only report
            // for this document.
            names.Report($"{document.Path}:{failure.LineNumber}", failure.Message);
            return;
        }
        scenes = [.. root.Elements("scene").Select(scene => scene.Attribute("name")?.Value).Append(DialogManager.END_SCENE_NAME)];
        if (!scenes.Contains(DialogManager.FIRST_SCENE_NAME)) Report(root, $"There is no scene \"{DialogManager.FIRST_SCENE_NAME}\"");
        foreach (var element in root.DescendantsAndSelf())
        {
            // Elements below "templates" are named after the templates themselves, as
            // CheckTemplates reads them, so they can't be held against a fixed vocabulary.
            if (!element.Ancestors().Any(above => above.Name.LocalName is "templates" or "templateValues")) CheckElementNames(element);
            CheckReferences(element);
            CheckDestinations(element);
            // The player only carries these out as direct children, so one nested in a line, for
            // example, would be passed over.
            if (commands.Contains(element.Name.LocalName) && element.Parent.Name.LocalName is not ("scene" or "endingAudioEvents"))
                Report(element, $"This \"{element.Name}\" is never executed: move it directly into the scene");
            CheckTemplates(element);
            // Repeats also lets a scene pass for a hyperlink. One that stands outside of every
            // scene has no "scene" above it, so the test holds for it and it counts for each
            // scene.
            if (element.Name == "scene" && Repeats(element)) Report(element, "This scene always begins again after its lines: it needs a \"nextScene\" or an \"option\"");
            // Takes only the element's own text. That of its children is added when their turn
            // comes, with their own line.
            names.AddPlaceholders(string.Concat(element.Nodes().OfType<XText>().Select(text => text.Value)), GetSource(element));
        }
        // The first use of an identifier is left out, so three uses give two reports.
        foreach (var duplicate in root.Descendants().Where(e => e.Attribute("tid") != null).GroupBy(e => e.Attribute("tid").Value).SelectMany(group => group.Skip(1)))
            Report(duplicate, $"The identifier \"{duplicate.Attribute("tid").Value}\" is used twice");
    }

    void CheckElementNames(XElement element)
    {
        // Attributes with a namespace prefix, such as xml:space, are not part of the
        // conversation's vocabulary and are left out.
        foreach (var name in element.Attributes().Where(a => a.Name.Namespace == "").Select(a => a.Name).Prepend(element.Name))
            if (!knownNames.Contains(name.LocalName)) Report(element, $"Conversations have no element or attribute \"{name}\"{Spelling.Suggest(name.LocalName, knownNames)}");
    }

    /// <summary>Checks variables, events, speakers, sounds and scripts.</summary>
    void CheckReferences(XElement element)
    {
        string GetValue(string attribute) => element.Attribute(attribute)?.Value;
        string source = GetSource(element);
        names.AddCondition(GetValue("condition"), source);
        // Only lines and options are examined. If the scene sets "met" to true without a
        // condition, "!met+gold" is reported, but "!met|gold" is not, because splitting at "+"
        // leaves it whole.
        if (GetValue("condition") is { } condition && FindVariableSetOnEntering(element, condition) is { } name) Report(element, $"\"!{name}\" is never met here: the scene itself sets the variable on entering");
        names.AddCondition(GetValue("waitForCondition"), source);
        names.AddAssignments(GetValue("variableChange"), source);
        foreach (string attribute in new[] { "event", "displayCompleteEvent", "endingEvent" }) names.AddRaisedEvents(GetValue(attribute), source);
        if (GetValue("seed-offset") is { } offset) names.AddAssignment(offset, null, source);
        // The attribute holds the variable's name. What will be stored is not known before the
        // player enters it, so no value goes along.
        if (GetValue("capture") is { } variable) names.AddAssignment(variable, null, source);
        if (GetValue("speaker") is { } speaker)
        {
            // A "$" means that the speaker is read from a variable. Otherwise the name is compared
            // in capitals, so "anna" is looked up as "ANNA".
            if (speaker.StartsWith('$')) names.AddReadVariable(speaker[1..], source);
            else names.RequireKnown("speaker in SpeakerNames.json", speaker.ToUpperInvariant(), names.Story.Speakers, source);
        }
        switch (element.Name.LocalName)
        {
            case "setGameVar": names.AddAssignment(GetValue("name") ?? "?", GetValue("value"), source); break;
            case "variable": names.AddReadVariable(GetValue("name") ?? "?", source); break;
            case "triggerEvent": names.AddRaisedEvents(GetValue("name"), source); break;
            // "all" addresses no single clip and needs no lookup.
            case "audioFade" when GetValue("clip") != "all": names.RequireKnown("sound in the scene", GetValue("clip"), names.Sounds, source); break;
        }
        // A script can stand in an attribute of any element or be the text of a "blocking"
        // element.
        if (GetValue("blocking") is { } script) CheckScript(element, script);
        if (element.Name == "blocking") CheckScript(element, element.Value);
    }

    /// <summary>Finds a variable that the condition needs to be unset, although the scene itself sets it on entering.</summary>
    static string FindVariableSetOnEntering(XElement element, string condition) => element.Name.LocalName is not ("line" or "option") ? null
        : element.Ancestors("scene").Elements("setGameVar").Where(set => set.Attribute("value")?.Value == "true" && set.Attribute("condition") == null)
            .Select(set => set.Attribute("name")?.Value).FirstOrDefault(name => condition.Split('+').Contains("!" + name));

    void CheckScript(XElement element, string script) => new ScriptCheck(new TextAsset("", script, document.Path), names, ((IXmlLineInfo)element).LineNumber - 1).Run();

    /// <summary>Checks destinations, included conversations and condition groups.</summary>
    void CheckDestinations(XElement element)
    {
        // These attributes are looked for on every element, and CheckDestination ignores those
        // that are absent.
        foreach (string attribute in new[] { "nextScene", "skimmingScene", "goto" }) CheckDestination(element, attribute);
        switch (element.Name.LocalName)
        {
            // If both attributes are there, "sceneName" is the one that gets checked.
            case "goto": CheckDestination(element, element.Attribute("sceneName") != null ? "sceneName" : "scene"); break;
            // Must stand before the general case for hyperlinks, which would otherwise take the
            // incomplete ones as well.
            case "hyperlink" when element.Attribute("scene") == null || element.Value == "": Report(element, "This hyperlink leads nowhere: it needs a \"scene\" and some text"); break;
            case "hyperlink": CheckDestination(element, "scene"); break;
            case "chaosGotoScene": CheckDestination(element, "name"); break;
            case "chaosGoto": names.RequireKnown("condition group", element.Attribute("seed")?.Value ?? "", names.Story.ConditionGroups, GetSource(element)); break;
            case "include": names.RequireKnown("conversation in the scene", element.Attribute("conversation")?.Value ?? "", names.Conversations, GetSource(element)); break;
            // The first matching case wins, so a misplaced option without a "goto" gets only this
            // message.
            case "option" when element.Attribute("goto") == null: Report(element, "This option leads nowhere: it needs a \"goto\""); break;
            case "option" when element.Parent.Name != "scene": Report(element, "This option is never offered: move it directly into the scene"); break;
        }
    }

    /// <summary>Whether nothing leads on once the scene's lines are shown. A "goto" with a condition, and a "skimmingScene", don't do so for every player.</summary>
    bool Repeats(XElement scene) => string.IsNullOrEmpty(scene.Attribute("nextScene")?.Value)
        && !scene.Elements().Any(element => element.Name.LocalName is "option" or "chaosGoto" || element.Name == "goto" && element.Attribute("condition") == null)
        // A fragment or another text that scenes share may contain the hyperlink.
        && !root.Descendants("hyperlink").Any(link => link.Ancestors("scene").All(above => above == scene));

    void CheckDestination(XElement element, string attribute)
    {
        if (element.Attribute(attribute)?.Value is not { } scene) return;
        // A "goto" element may name a variable that holds the scene. Its value is unknown here, so
        // only the variable is noted.
        if (scene.StartsWith('$') && element.Name == "goto") names.AddReadVariable(scene[1..], GetSource(element));
        else names.RequireKnown("scene", scene, scenes, GetSource(element));
    }

    /// <summary>Checks templates, random texts and fragments.</summary>
    void CheckTemplates(XElement element)
    {
        // A captured text that starts like a calculation would be calculated instead of stored.
        if (element.Name.LocalName is "value" or "text" && element.Value.FirstOrDefault() is '+' or '-' or '$' && root.Descendants().Any(e => e.Attribute("capture") != null))
            Report(element, $"\"{element.Value}\" would be calculated instead of stored");
        // What remains are elements without children, which refer to a name. Definitions have
        // entries below them or stand within the template lists.
        if (element.HasElements || element.Ancestors().Any(above => above.Name.LocalName is "templates" or "templateValues")) return;
        string name = element.Attribute(element.Name == "randomText" ? "set" : "name")?.Value ?? "";
        switch (element.Name.LocalName)
        {
            case "template":
                // A template exists if an element below "templates" bears its name.
                RequireKnown("template", [.. root.Elements("templates").Elements().Select(group => group.Name.LocalName)]);
                // The key joins file and template: "greet" in the conversation "intro" is looked
                // up as "intro.xml|greet". A template can fail this check and the one above, and
                // then gets two reports.
                if (!names.Story.Templates.Contains($"{document.Name}.xml|{name}")) Report(element, $"ScrambleTemplates.json has no variants of the template \"{name}\" for translators");
                break;
            case "randomText": RequireKnown("set of random texts", GetNames("randomTextSets", "set")); break;
            // A fragment directly below "fragments" is a definition and not a reference.
            case "fragment" when element.Parent.Name != "fragments": RequireKnown("fragment", GetNames("fragments", "fragment")); break;
        }

        // Only lists directly below the root count, whichever scene uses them.
        IReadOnlyCollection<string> GetNames(string list, string entry) => [.. root.Elements(list).Elements(entry).Select(e => e.Attribute("name")?.Value)];
        void RequireKnown(string kind, IReadOnlyCollection<string> known) => names.RequireKnown(kind, name, known, GetSource(element));
    }

    string GetSource(XElement element) => $"{document.Path}:{((IXmlLineInfo)element).LineNumber}";
    void Report(XElement element, string problem) => names.Report(GetSource(element), problem);

    /// <summary>
    /// Splits a constant into possible names, keeping hyphens: "scene/seed-offset" gives "scene"
    /// and "seed-offset". That way knownNames accepts a new attribute as soon as a dialog class
    /// mentions it in a constant.
    /// </summary>
    [GeneratedRegex(@"[\w-]+")]
    private static partial Regex Word();
}
