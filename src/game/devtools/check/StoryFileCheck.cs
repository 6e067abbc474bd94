using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using static Clv.CodeNames;

namespace Clv;

/// <summary>Checks the files that belong to no scene: named conditions, notes, bookmarks, the manifest, tables of texts, menus and languages.</summary>
sealed partial class StoryFileCheck(StoryNames story)
{
    const string NoAct = "none", Languages = "Languages";

    public void Run()
    {
        Try("gameVariables", file =>
        {
            foreach (var twice in file.Xml.Elements("act").SelectMany(act => act.Elements("variable").GroupBy(v => (string)v.Attribute("name"))).SelectMany(same => same.Skip(1)))
                story.Report(Line(file, twice), $"\"{(string)twice.Attribute("name")}\" is defined twice");
        });
        foreach (string file in new[] { "ConditionExpansions", "ConditionGroups", "ziruvodo" }) Try(file, Questions);
        foreach (var bookmark in Resources.TextsIn("Bookmarks")) Try(bookmark, Bookmark);
        Try("Manifest", Acts);
        Try("VariableTextTids", file =>
        {
            foreach (var variable in LocVariableText.LoadJson(file))
                foreach (var text in variable.values) story.Ask($"{variable.variableName}={text.us}", NoAct, Line(file, text.us));
        });
        Try("ScrambleTemplates", file =>
        {
            var all = Resources.TextsIn("Scenes").Where(text => text.path.Contains("/Conversations/"))
                .SelectMany(text => text.Xml.Elements("templates").Elements().Select(group => $"{text.name}.xml|{group.Name}")).ToList();
            foreach (string template in TemplateBake.LoadJson(file).Keys) story.Know("template", template, all, Line(file, template));
        });
        Try("MenuEnumTids", file => LocMenuEnum.LoadJson(file));
        Try("TextRules", file => TextRules.Load(file));
        foreach (var menu in MenuCheck.Files) Try(menu, file => new MenuCheck(file, story).Run());
        Materials();
        Translations();
        LanguageLists();
    }

    /// <summary>A file that cannot be read is reported as one problem, and the check continues with the others.</summary>
    void Try(string name, Action<TextAsset> check) => Try(Resources.Find<TextAsset>(name), check);

    void Try(TextAsset file, Action<TextAsset> check)
    {
        try
        {
            check(file);
        }
        catch (Exception failure) when (failure is XmlException or FormatException)
        {
            story.Report(failure.Message.StartsWith(file.path) ? null : file.path, failure.Message);
        }
    }

    static string Line(TextAsset file, XObject at) => $"{file.path}:{((IXmlLineInfo)at).LineNumber}";

    /// <summary>Finds the first line with the quoted word, for formats whose reader does not provide line numbers.</summary>
    public static string Line(TextAsset file, string word) => $"{file.path}:{Array.FindIndex(file.text.Split('\n'), line => line.Contains($"\"{word}\"")) + 1}";

    void Questions(TextAsset file)
    {
        foreach (var element in file.Xml.Descendants())
        {
            string where = Line(file, element);
            story.Ask(element.Name == "condition" ? element.Value : (string)element.Attribute("condition"), NoAct, where);
            if (element.Name == "allValues") story.Read(element.Value, NoAct, where);
            if (element.Attribute("gamevar") is { } variable) story.Set(variable.Value, null, NoAct, where);
        }
    }

    void Bookmark(TextAsset file)
    {
        string act = (string)file.Xml.Attribute("act") ?? "", scene = (string)file.Xml.Attribute("scene") ?? "", where = Line(file, file.Xml);
        story.Know("scene in Manifest.json", scene, story.places.Keys, where);
        if (story.places.GetValueOrDefault(scene) is { } actual && actual != act) story.Report(where, $"\"{scene}\" belongs to \"{actual}\", not to \"{act}\"");
        foreach (var variable in file.Xml.Elements("variable")) story.Check((string)variable.Attribute("name") ?? "?", act, Line(file, variable));
    }

    void Acts(TextAsset file)
    {
        foreach (var act in Manifest.Load(file).acts)
        {
            foreach (string variable in new[] { act.startedVar, act.finishedVar }) story.Check(variable, act.actName, Line(file, variable));
            foreach (string scene in new[] { act.firstSceneName, act.overworldSceneName, act.underworldSceneName, act.endingSceneName })
                if (scene != "") story.Know("scene in Manifest.json", scene, story.places.Keys, Line(file, scene));
        }
        foreach (var twice in Manifest.Load(file).acts.SelectMany(act => act.scenes).GroupBy(scene => scene.sceneName).Where(same => same.Count() > 1))
            story.Report(Line(file, twice.Key), $"\"{twice.Key}\" is defined twice");
    }

    /// <summary>Checks shaders and values of materials. Only the shaders and the code know which ones exist.</summary>
    void Materials()
    {
        const string Folder = "Shaders/", Ending = ".glsl";
        var shaders = Resources.TextsIn(Folder).ToDictionary(file => file.path[Folder.Length..^Ending.Length], file => file.text);
        var values = shaders.Values.SelectMany(text => Value().Matches(text)).Select(match => match.Value).Concat(Texts()).ToHashSet();
        foreach (var file in Resources.TextsIn("").Where(file => file.path.Contains("Materials/")))
            Try(file, _ =>
            {
                foreach (var material in file.Xml.Elements())
                {
                    if (material.Attribute("shader") is { } shader) story.Know("shader", shader.Value, shaders.Keys, Line(file, material));
                    foreach (var attribute in material.Attributes().Where(a => a.Name.LocalName[0] == '_')) story.Know("value in any shader", attribute.Name.LocalName, values, Line(file, attribute));
                }
            });
    }

    [GeneratedRegex(@"\b_\w+")]
    private static partial Regex Value();
}
