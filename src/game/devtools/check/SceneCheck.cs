using System.Reflection;
using static Clv.CodeNames;

namespace Clv;

/// <summary>Checks the names in all fields of a scene, and the conversations and scripts that they refer to.</summary>
sealed class SceneCheck : IContentCheck
{
    StoryNames story;
    bool hasReadStory;

    public void CheckScene(string scene, List<string> problems)
    {
        CheckLoops(problems);
        if (Stage.FindAll<GameStateManager>(true).Count == 0) return;
        if (ReadStory(problems) == null) return;
        var names = new SceneNames(story);
        List<TextAsset> scripts = [.. GetFiles("script").Union(GetFiles("blocking"))];
        foreach (var script in scripts) names.AddDefinitions(script);
        foreach (var script in scripts) new ScriptCheck(script, names).Run();
        // Includes conversations that only code refers to, or nothing yet. The shared conversations are used in scenes that the player can leave.
        var otherConversations = Resources.GetTexts($"Scenes/{scene}/Conversations");
        if (Stage.FindAll<LeavingAction>(true).Count > 0) otherConversations.AddRange(Resources.GetTexts("Conversations"));
        foreach (var document in GetFiles("conversation").Union(otherConversations)) new ConversationCheck(document, names).Run();
        foreach (var assignment in ContentCheck.Assignments)
            if (assignment.Member.Info is not FieldInfo field) continue;
            else if (field.FieldType == typeof(string)) CheckField(assignment, field, names);
            else if (field.FieldType == typeof(GameStateManager.Act) && assignment.Owner is GameStateManager) CheckAct(scene, assignment, names);
        CheckTags(names, scripts);
        names.CheckUsage();
    }

    /// <summary>Reports sounds of an <see cref="AudioEventManager"/> that would loop although they are not made for it: its entries loop by default.</summary>
    static void CheckLoops(List<string> problems)
    {
        foreach (var entry in ContentCheck.Assignments.Where(s => s.Owner is AudioEventClip).GroupBy(s => s.Owner))
            if (entry.Key is AudioEventClip { clip.IsLoop: false, name: var name } && !entry.Any(s => s.Member.Name == "loop"))
                problems.Add($"{entry.First().Source}: \"{name}\" would loop, although its sound is not made for that: add loop=\"no\"");
    }

    /// <summary>Returns null if the files that every scene depends on cannot be read. This is reported only once.</summary>
    StoryNames ReadStory(List<string> problems)
    {
        if (hasReadStory) return story;
        hasReadStory = true;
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

    /// <summary>Reports tags that neither code nor a field nor a script uses.</summary>
    static void CheckTags(SceneNames names, List<TextAsset> scripts)
    {
        var knownTags = GetTexts()
            .Concat(ContentCheck.Assignments.Where(s => s.Member.Type == typeof(string)).Select(s => s.Text))
            .Concat(scripts.SelectMany(script => BlockingManager.Tokenize(script.Text.ReplaceLineEndings(" ")))).ToHashSet();
        foreach (var node in Stage.GetNodes().Where(node => node.source != null)) names.RequireKnown("known tag", node.tag, knownTags, node.source);
    }

    /// <summary>Returns the files in all fields whose names contain <paramref name="namePart"/>.</summary>
    static List<TextAsset> GetFiles(string namePart) => [.. ContentCheck.Assignments.Where(s => s.Member.Name.Contains(namePart, StringComparison.OrdinalIgnoreCase))
        .SelectMany(s => s.Member.Get(s.Owner) switch { TextAsset file => [file], IEnumerable<TextAsset> files => files, _ => [] }).Distinct()];

    static void CheckField(FieldAssignment assignment, FieldInfo field, SceneNames names)
    {
        string text = assignment.Text, source = assignment.Source;
        if (text == "") return;
        names.AddPlaceholders(text, source);
        if (field.Name == "eventNamePrefix") names.AddNumberedEvents(text);
        if (field.Name == "symbol" && assignment.Owner is ActorAction) names.RequireKnown("symbol", text, [.. Symbol.lookup.Keys], source);
        foreach (var usage in GetUsages(field))
            switch (usage)
            {
                case Usage.ReadsCondition: names.AddCondition(text, source); break;
                case Usage.SetsVariable: names.AddAssignment(text, null, source); break;
                case Usage.ChangesVariables: names.AddAssignments(text, source); break;
                case Usage.RaisesEvent: names.AddRaisedEvents(text, source); break;
                case Usage.ListensToEvent: names.AddListener(text, source); break;
                case Usage.RunsScript: new ScriptCheck(new TextAsset("", text, assignment.Path), names, assignment.LineOffset).Run(); break;
                case Usage.LoadsScene: names.RequireKnown("scene in Manifest.json", text, names.Story.ActsByScene.Keys, source); break;
            }
    }

    /// <summary>Variables without an act belong to the act of the scene, so the manifest has to agree with the scene about it.</summary>
    static void CheckAct(string scene, FieldAssignment assignment, SceneNames names)
    {
        string act = GameStateManager.GetActName((GameStateManager.Act)Values.Read(assignment.Text, typeof(GameStateManager.Act)));
        string manifestAct = names.Story.ActsByScene.GetValueOrDefault(scene);
        if (act != (manifestAct ?? "none")) names.Report($"Scenes/{scene}/scene.xml", $"This scene belongs to \"{act}\", but Manifest.json {(manifestAct == null ? "does not list it" : $"lists it in \"{manifestAct}\"")}");
    }
}
