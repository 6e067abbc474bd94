/*
 * Collects the scripts and conversations of the scene's managers, builds one StoryNames for them,
 * and lets a checker per document add to the same list of problems.
 */
namespace Clv;

/// <summary>Reads the conversations and scripts of every scene for names that nobody knows.</summary>
sealed class TalkCheck : IContentCheck
{
    public void CheckScene(string scene, List<string> problems)
    {
        var scripts = Stage.All<BlockingManager>(true).SelectMany(manager => manager.scripts).ToList();
        var conversations = Stage.All<DialogManager>(true).SelectMany(manager => manager.conversations).ToList();
        // Building the names parses several resources, which a scene without texts can do without.
        if (scripts.Count + conversations.Count == 0) return;
        var names = new StoryNames(scripts);
        foreach (var script in scripts) new ScriptCheck(script, names, problems).Run();
        foreach (var document in conversations) new ConversationCheck(document, names, problems).Run();
    }
}
