/*
 * Reports broken references between the sub-scenes of ZaveriDialogManager, the scenes of
 * ZaveriSimulation and the conversations. CheckScene passes each manager's list to Check, which
 * compares names and uses FindSuccessors to read from the conversation XML where the story can go
 * next. Problems are only collected in the list, so one run reports them together.
 */
using System.Xml;

namespace Clv;

/// <summary>Checks the simulation scene and the successors of each sub-scene.</summary>
sealed class ZaveriCheck : IContentCheck
{
    /// <summary>The variable that selects the next sub-scene.</summary>
    const string NextSceneVariable = "zaveri-next-scene";
    /// <summary>The value that waits for the degauss button instead.</summary>
    const string DegaussScene = "wait-for-degauss";

    public void CheckScene(string scene, List<string> problems)
    {
        foreach (var dialogManager in Stage.FindAll<ZaveriDialogManager>(true)) Check(dialogManager.scenes, problems);
    }

    static void Check(List<ZaveriSubScene> subScenes, List<string> problems)
    {
        // "end" and the degauss value need no sub-scene, because the dialog manager handles both
        // before it looks up a name.
        string[] knownScenes = [.. subScenes.Select(c => c.name), "end", DegaussScene];
        var simulationScenes = Stage.FindAll<ZaveriSimulation>(true).SelectMany(s => s.scenes).Select(s => s.name).ToList();
        foreach (var subScene in subScenes)
        {
            if (!simulationScenes.Contains(subScene.simulationSceneName))
                problems.Add($"{subScene.conversationXml?.Path}: there is no simulation scene \"{subScene.simulationSceneName}\"{Spelling.Suggest(subScene.simulationSceneName, simulationScenes)}");
            // Without a conversation there are no successors to read; the simulation scene has
            // been checked by now.
            if (subScene.conversationXml is not { } conversation) continue;
            foreach (var (next, location) in FindSuccessors(conversation))
                if (!knownScenes.Contains(next)) problems.Add($"{location}: there is no sub-scene \"{next}\"{Spelling.Suggest(next, knownScenes)}");
                else if (next == DegaussScene && !conversation.Text.Contains("\"degausser-mentioned\"")) problems.Add($"{location}: the next sub-scene waits for the degauss button, which is not available: raise \"degausser-mentioned\" in this conversation");
        }
    }

    static IEnumerable<(string next, string location)> FindSuccessors(TextAsset conversation)
    {
        foreach (var element in conversation.Xml.DescendantsAndSelf())
        {
            // XML objects implement IXmlLineInfo explicitly, hence the cast to get the line
            // number.
            string location = $"{conversation.Path}:{((IXmlLineInfo)element).LineNumber}";
            if ((string)element.Attribute("name") == NextSceneVariable && element.Attribute("value") is { } value) yield return (value.Value, location);
            // A list such as "a=1,zaveri-next-scene=road" yields "road". A missing attribute
            // becomes an empty string, which matches nothing.
            foreach (string change in ((string)element.Attribute("variableChange") ?? "").Split(','))
                if (change.Split('=') is [NextSceneVariable, var next]) yield return (next, location);
        }
    }
}
