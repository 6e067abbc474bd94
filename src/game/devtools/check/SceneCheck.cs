using System.Reflection;
using static Clv.CodeNames;

namespace Clv;

/// <summary>Checks the names in all fields of a scene, and the conversations and scripts that they refer to.</summary>
sealed class SceneCheck : IContentCheck
{
    StoryNames story;
    bool tried;

    public void CheckScene(string scene, List<string> problems)
    {
        Noises(problems);
        if (Stage.All<GameStateManager>(true).Count == 0) return;
        if (ReadStory(problems) == null) return;
        var names = new SceneNames(story);
        List<TextAsset> scripts = [.. Files("script").Union(Files("blocking"))];
        foreach (var script in scripts) names.Define(script);
        foreach (var script in scripts) new ScriptCheck(script, names).Run();
        // Includes conversations that only code refers to, or nothing yet. The shared conversations are used in scenes that the player can leave.
        var others = Resources.TextsIn($"Scenes/{scene}/Conversations");
        if (Stage.All<LeavingAction>(true).Count > 0) others.AddRange(Resources.TextsIn("Conversations"));
        foreach (var document in Files("conversation").Union(others)) new ConversationCheck(document, names).Run();
        foreach (var setting in ContentCheck.Assignments)
            if (setting.Member.Info is not FieldInfo field) continue;
            else if (field.FieldType == typeof(string)) Field(setting, field, names);
            else if (field.FieldType == typeof(GameStateManager.Act) && setting.Owner is GameStateManager) Act(scene, setting, names);
        Tags(names, scripts);
        names.CheckUsage();
    }

    /// <summary>Sounds in a table loop by default, which is a mistake for a sound that is not made to loop.</summary>
    static void Noises(List<string> problems)
    {
        foreach (var entry in ContentCheck.Assignments.Where(s => s.Owner is AudioEventClip).GroupBy(s => s.Owner))
            if (entry.Key is AudioEventClip { clip.IsLoop: false, name: var name } && !entry.Any(s => s.Member.Name == "loop"))
                problems.Add($"{entry.First().Source}: \"{name}\" would loop, although its sound is not made for that: add loop=\"no\"");
    }

    /// <summary>Returns null if the files that every scene depends on cannot be read. This is reported only once.</summary>
    StoryNames ReadStory(List<string> problems)
    {
        if (tried) return story;
        tried = true;
        try
        {
            story = new StoryNames(problems);
        }
        catch (Exception failure)
        {
            problems.Add(failure.Message);
        }
        return story;
    }

    public void CheckAll(List<string> problems)
    {
        if (story == null) return;
        new StoryFileCheck(story).Run();
        story.CheckUsage();
    }

    /// <summary>A tag has to be used somewhere: in code, in a field or in a script.</summary>
    static void Tags(SceneNames names, List<TextAsset> scripts)
    {
        var known = Texts()
            .Concat(ContentCheck.Assignments.Where(s => s.Member.Type == typeof(string)).Select(s => s.Text))
            .Concat(scripts.SelectMany(script => BlockingManager.Tokenize(script.text.ReplaceLineEndings(" ")))).ToHashSet();
        foreach (var node in Stage.All().Where(node => node.source != null)) names.Know("known tag", node.tag, known, node.source);
    }

    /// <summary>Returns the files in all fields whose names contain <paramref name="called"/>.</summary>
    static List<TextAsset> Files(string called) => [.. ContentCheck.Assignments.Where(s => s.Member.Name.Contains(called, StringComparison.OrdinalIgnoreCase))
        .SelectMany(s => s.Member.Get(s.Owner) switch { TextAsset one => [one], IEnumerable<TextAsset> many => many, _ => [] }).Distinct()];

    static void Field(FieldAssignment setting, FieldInfo field, SceneNames names)
    {
        string text = setting.Text, where = setting.Source;
        if (text == "") return;
        names.ReadIn(text, where);
        if (field.Name == "eventNamePrefix") names.RaiseNumbered(text);
        if (field.Name == "symbol" && setting.Owner is ActorAction) names.Know("symbol", text, [.. Symbol.lookup.Keys], where);
        foreach (var use in Of(field))
            switch (use)
            {
                case Use.Asks: names.Ask(text, where); break;
                case Use.Sets: names.Set(text, null, where); break;
                case Use.Changes: names.Change(text, where); break;
                case Use.Raises: names.Raise(text, where); break;
                case Use.Hears: names.Hear(text, where); break;
                case Use.Runs: new ScriptCheck(new TextAsset("", text, setting.Path), names, setting.LineOffset).Run(); break;
                case Use.Goes: names.Know("scene in Manifest.json", text, names.story.places.Keys, where); break;
            }
    }

    /// <summary>Variables without an act belong to the act of the scene, so the manifest has to agree with the scene about it.</summary>
    static void Act(string scene, FieldAssignment setting, SceneNames names)
    {
        string act = GameStateManager.GetActName((GameStateManager.Act)Values.Read(setting.Text, typeof(GameStateManager.Act)));
        string listed = names.story.places.GetValueOrDefault(scene);
        if (act != (listed ?? "none")) names.Report($"Scenes/{scene}/scene.xml", $"This scene belongs to \"{act}\", but Manifest.json {(listed == null ? "does not list it" : $"lists it in \"{listed}\"")}");
    }
}
