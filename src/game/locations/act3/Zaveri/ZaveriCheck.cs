using System.Xml;

namespace Clv;

/// <summary>Checks that each sub-scene leads to an existing one, and has a simulation scene.</summary>
sealed class ZaveriCheck : IContentCheck
{
    /// <summary>The variable that selects the next sub-scene.</summary>
    const string Next = "zaveri-next-scene";
    /// <summary>The value that waits for the degauss button instead.</summary>
    const string Shaken = "wait-for-degauss";

    public void CheckScene(string scene, List<string> problems)
    {
        foreach (var chapters in Stage.All<ZaveriDialogManager>(true)) Check(chapters.scenes, problems);
    }

    static void Check(List<ZaveriSubScene> chapters, List<string> problems)
    {
        string[] known = [.. chapters.Select(c => c.name), "end", Shaken];
        var drawings = Stage.All<ZaveriSimulation>(true).SelectMany(s => s.scenes).Select(s => s.name).ToList();
        foreach (var chapter in chapters)
        {
            if (!drawings.Contains(chapter.simulationSceneName))
                problems.Add($"{chapter.conversationXml?.path}: there is no simulation scene \"{chapter.simulationSceneName}\"{Spelling.Suggest(chapter.simulationSceneName, drawings)}");
            if (chapter.conversationXml is not { } talk) continue;
            foreach (var (next, where) in Successors(talk))
                if (!known.Contains(next)) problems.Add($"{where}: there is no sub-scene \"{next}\"{Spelling.Suggest(next, known)}");
                else if (next == Shaken && !talk.text.Contains("\"degausser-mentioned\"")) problems.Add($"{where}: the next sub-scene waits for the degauss button, which is not available: raise \"degausser-mentioned\" in this conversation");
        }
    }

    static IEnumerable<(string next, string where)> Successors(TextAsset talk)
    {
        foreach (var element in talk.Xml.DescendantsAndSelf())
        {
            string where = $"{talk.path}:{((IXmlLineInfo)element).LineNumber}";
            if ((string)element.Attribute("name") == Next && element.Attribute("value") is { } value) yield return (value.Value, where);
            foreach (string change in ((string)element.Attribute("variableChange") ?? "").Split(','))
                if (change.Split('=') is [Next, var next]) yield return (next, where);
        }
    }
}
