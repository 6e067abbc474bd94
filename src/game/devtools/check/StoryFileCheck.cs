/*
 * Runs one check for each shared content file and passes the findings to a StoryNames object. Run
 * looks files up by name and hands them to RunCheck, which turns a parsing failure into a reported
 * problem. Unknown names are reported at once, but variables read or set are only recorded, so Run
 * has to finish before StoryNames.CheckUsage compares them.
 */
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using static Clv.CodeNames;

namespace Clv;

/// <summary>Checks content that belongs to no single scene, such as notes, bookmarks, menus and translations.</summary>
sealed partial class StoryFileCheck(StoryNames story)
{
    /// <summary>
    /// Passed as the act for content outside any act. StoryNames puts it before names without a
    /// colon, so "x" becomes "none:x".
    /// </summary>
    const string NoAct = "none", Languages = "Languages";

    public void Run()
    {
        RunCheck("gameVariables", file =>
        {
            // Names are grouped within each act, so two acts may share one. Skip(1) passes over
            // the first definition: three equal names give two reports.
            foreach (var duplicate in file.Xml.Elements("act").SelectMany(act => act.Elements("variable").GroupBy(v => (string)v.Attribute("name"))).SelectMany(group => group.Skip(1)))
                story.Report(GetSource(file, duplicate), $"\"{(string)duplicate.Attribute("name")}\" is defined twice");
        });
        foreach (string file in new[] { "ConditionExpansions", "ConditionGroups", "ziruvodo" }) RunCheck(file, CheckConditions);
        foreach (var bookmark in Resources.GetTexts("Bookmarks")) RunCheck(bookmark, CheckBookmark);
        RunCheck("Manifest", CheckManifest);
        RunCheck("VariableTextTids", file =>
        {
            // Joins name and text into a condition such as "door=open", so CheckUsage can also
            // report a text for a value that is never set.
            foreach (var variable in LocVariableText.LoadJson(file))
                foreach (var text in variable.values) story.AddCondition($"{variable.variableName}={text.us}", NoAct, GetSource(file, text.us));
        });
        RunCheck("ScrambleTemplates", file =>
        {
            var templateIds = Resources.GetTexts("Scenes").Where(text => text.Path.Contains("/Conversations/"))
                .SelectMany(text => text.Xml.Elements("templates").Elements().Select(group => $"{text.Name}.xml|{group.Name}")).ToList();
            foreach (string template in TemplateBake.LoadJson(file).Keys) story.RequireKnown("template", template, templateIds, GetSource(file, template));
        });
        // The result is dropped, because loading is the whole check: it counts through the
        // exceptions that RunCheck catches.
        RunCheck("MenuEnumTids", file => LocMenuEnum.LoadJson(file));
        RunCheck("TextRules", file => TextRules.Load(file));
        foreach (var menu in MenuCheck.Files) RunCheck(menu, file => new MenuCheck(file, story).Run());
        CheckMaterials();
        CheckTranslations();
        CheckLanguageLists();
    }

    /// <summary>A file that cannot be read is reported as one problem, and the check continues with the others.</summary>
    void RunCheck(string name, Action<TextAsset> check) => RunCheck(Resources.Find<TextAsset>(name), check);

    void RunCheck(TextAsset file, Action<TextAsset> check)
    {
        // The check has to do its parsing in here. Exceptions of other types pass through and end
        // the whole run.
        try
        {
            check(file);
        }
        catch (Exception failure) when (failure is XmlException or FormatException)
        {
            // A message that starts with the path already has its location, so a null source keeps
            // the path from appearing twice.
            story.Report(failure.Message.StartsWith(file.Path) ? null : file.Path, failure.Message);
        }
    }

    static string GetSource(TextAsset file, XObject node) => $"{file.Path}:{((IXmlLineInfo)node).LineNumber}";

    /// <summary>Finds the first line with the quoted word, or with the entry that it identifies in a <see cref="UI.MessageResource"/>.</summary>
    public static string GetSource(TextAsset file, string word)
    {
        string[] forms = [$"\"{word}\"", $"{{{word}}}", $"/{word}}}"];
        return $"{file.Path}:{Array.FindIndex(file.Text.Split('\n'), line => forms.Any(line.Contains)) + 1}";
    }

    void CheckConditions(TextAsset file)
    {
        foreach (var element in file.Xml.Descendants())
        {
            string source = GetSource(file, element);
            // An element without the attribute passes null, for which nothing is recorded as read.
            story.AddCondition(element.Name == "condition" ? element.Value : (string)element.Attribute("condition"), NoAct, source);
            if (element.Name == "allValues") story.AddReadVariable(element.Value, NoAct, source);
            // The null value means that anything may be set, which keeps CheckUsage from reporting
            // comparisons with this variable.
            if (element.Attribute("gamevar") is { } variable) story.AddAssignment(variable.Value, null, NoAct, source);
        }
    }

    void CheckBookmark(TextAsset file)
    {
        string act = (string)file.Xml.Attribute("act") ?? "", scene = (string)file.Xml.Attribute("scene") ?? "", source = GetSource(file, file.Xml);
        story.RequireKnown("scene in Manifest.json", scene, story.ActsByScene.Keys, source);
        // An unknown scene gives null here, so it gets only the report from RequireKnown.
        if (story.ActsByScene.GetValueOrDefault(scene) is { } manifestAct && manifestAct != act) story.Report(source, $"\"{scene}\" belongs to \"{manifestAct}\", not to \"{act}\"");
        // CheckCondition validates the name without counting the variable as read, as AddCondition
        // would.
        foreach (var variable in file.Xml.Elements("variable")) story.CheckCondition((string)variable.Attribute("name") ?? "?", act, GetSource(file, variable));
    }

    void CheckManifest(TextAsset file)
    {
        foreach (var act in Manifest.Load(file).acts)
        {
            foreach (string variable in new[] { act.startedVar, act.finishedVar }) story.CheckCondition(variable, act.actName, GetSource(file, variable));
            foreach (string scene in new[] { act.firstSceneName, act.overworldSceneName, act.underworldSceneName, act.endingSceneName })
                if (scene != "") story.RequireKnown("scene in Manifest.json", scene, story.ActsByScene.Keys, GetSource(file, scene));
        }
        // Counts across all acts, since StoryNames.ActsByScene keeps just the first act of a
        // repeated scene.
        foreach (var duplicate in Manifest.Load(file).acts.SelectMany(act => act.scenes).GroupBy(scene => scene.sceneName).Where(group => group.Count() > 1))
            story.Report(GetSource(file, duplicate.Key), $"\"{duplicate.Key}\" is defined twice");
    }

    /// <summary>Checks the shaders of materials and the values that they set. Valid values are those that any shader or the code mentions.</summary>
    void CheckMaterials()
    {
        const string Folder = "Shaders/", Ending = ".glsl";
        // Cuts by length alone, so "Shaders/Water.glsl" becomes "Water". Each path has to start
        // with the folder and end with the ending.
        var shaders = Resources.GetTexts(Folder).ToDictionary(file => file.Path[Folder.Length..^Ending.Length], file => file.Text);
        var values = shaders.Values.SelectMany(text => Value().Matches(text)).Select(match => match.Value).Concat(GetTexts()).ToHashSet();
        foreach (var file in Resources.GetTexts("").Where(file => file.Path.Contains("Materials/")))
            RunCheck(file, _ =>
            {
                foreach (var material in file.Xml.Elements())
                {
                    if (material.Attribute("shader") is { } shader) story.RequireKnown("shader", shader.Value, shaders.Keys, GetSource(file, material));
                    foreach (var attribute in material.Attributes().Where(a => a.Name.LocalName[0] == '_')) story.RequireKnown("value in any shader", attribute.Name.LocalName, values, GetSource(file, attribute));
                }
            });
    }

    /// <summary>
    /// An underscore is itself a word character, so the boundary accepts "_Tint" but finds nothing
    /// in "base_Tint".
    /// </summary>
    [GeneratedRegex(@"\b_\w+")]
    private static partial Regex Value();
}
