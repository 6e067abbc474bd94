/*
 * Walks a script from top to bottom and adds the mistakes it can see without running it to a list
 * the caller owns. Run expands macros, splits commands and keeps track of function bodies, then
 * Check sends directives to Directive and thread commands on to Arguments, which look names up in
 * StoryNames, on the stage and among the names gathered so far. Macros, references and functions
 * fill up in script order, so a name counts only from its definition on.
 */
namespace Clv;

/// <summary>Finds lines of a script that would hold their thread, or do nothing.</summary>
public class ScriptCheck(TextAsset script, StoryNames names, List<string> problems, int linesBefore = 0)
{
    readonly Dictionary<string, string> macros = [];
    readonly HashSet<string> references = [], functions = [];
    /// <summary>
    /// Zero-based index of the line in progress. It is a field because Report needs it at the end
    /// of every chain of calls that starts in Run.
    /// </summary>
    int line;

    public void Run()
    {
        var lines = script.text.ReplaceLineEndings("\n").Split('\n');
        bool inFunction = false;
        // A "#" cuts the line before ";" splits it, so a ";" behind a "#" starts no command.
        for (line = 0; line < lines.Length; line++)
            foreach (string command in lines[line].Split('#')[0].Split(';'))
            {
                string text = Fill(command.Trim());
                var tokens = BlockingManager.Tokenize(text);
                if (tokens.Count == 0) continue;
                if (tokens[0] == "@end") inFunction = false;
                else if (tokens[0] == "@func")
                {
                    inFunction = true;
                    if (tokens.Count > 1) functions.Add(tokens[1]);
                }
                // What stands in a function is filled in when it is called.
                else if (!inFunction) Check(text, tokens);
            }
    }

    /// <summary>
    /// A placeholder without a macro stays in the text, and Node later skips paths that still
    /// contain "[".
    /// </summary>
    string Fill(string text)
    {
        foreach (var (name, value) in macros) text = text.Replace($"[{name}]", value);
        return text;
    }

    void Check(string text, List<string> tokens)
    {
        if (tokens[0].StartsWith('@'))
        {
            Directive(tokens);
            return;
        }
        var pieces = text.Split(" ?");
        if (pieces.Length > 1)
        {
            foreach (string problem in names.Condition(pieces[1].Trim())) Report(problem);
            // The tokens are taken again from the part before the condition, or the condition
            // would count as arguments.
            tokens = BlockingManager.Tokenize(pieces[0]);
        }
        if (tokens.Count < 2)
        {
            Report($"\"{text}\" needs a thread and something to do");
            return;
        }
        string word = tokens[1].TrimEnd('*');
        if (BlockingManager.keywords.ContainsKey(word)) Arguments(word, tokens[2..]);
        else Report($"Scripts have no word \"{word}\"{Spelling.Hint(word, BlockingManager.keywords.Keys)}");
    }

    void Directive(List<string> tokens)
    {
        switch (tokens)
        {
            // Matches three tokens exactly. Any other number falls through to the complaint about
            // a missing name or value.
            case ["@set", var name, var value]: macros[name] = value; break;
            case ["@ref", var name, var path]:
                references.Add(name);
                Node(path);
                break;
            case ["@set" or "@ref", ..]: Report($"{tokens[0]} needs a name and a value"); break;
            default:
                string function = tokens[0] is "@inline" ? tokens.ElementAtOrDefault(1) : tokens[0][1..];
                Report(StoryNames.Known("function", function ?? "", functions));
                break;
        }
    }

    void Arguments(string word, List<string> args)
    {
        // A command with fewer arguments than its case asks for matches none and passes without a
        // report.
        switch (word)
        {
            case "Set" when args.Count > 0: Report(names.Variable(args[0])); break;
            // An argument that reads as a number is a duration. Anything else is taken as a
            // condition.
            case "Wait" when args.Count > 0 && !float.TryParse(args[0], out _):
                foreach (string problem in names.Condition(args[0])) Report(problem);
                break;
            case "Event":
                foreach (string name in args)
                    foreach (string problem in names.Events(name)) Report(problem);
                break;
            case "Exec" when args.Count > 0: Report(StoryNames.Known("function", args[0], functions)); break;
            case "Dialog" when args.Count > 0 && !args[0].StartsWith('$'): Report(StoryNames.Known("conversation in the scene", args[0], names.conversations)); break;
            // These three names are accepted although they need not be among the scenes of the
            // manifest.
            case "SceneChange" when args.Count > 0 && args[0] is not ("Overworld" or "Underworld" or "End"): Report(StoryNames.Known("place", args[0], names.scenes)); break;
            case "Audio" when args.Count > 1 && args[0] is "Play" or "PlayRandom" or "FadeIn" or "FadeOut" or "FadeTo" or "SetVolume" or "SetPitch" or "SetPan":
                // One argument may list several clips: "Play a,b" looks up "a" and "b" separately.
                foreach (string clip in args[1].Split(',')) Report(StoryNames.Known("sound in the scene", clip, names.sounds));
                break;
            case "Enable" or "Disable" or "Tag" or "Message" or "Parent" or "Transform" or "Walk" or "Run" or "Warp" or "Turn" or "Look" or "Unlook"
                or "Follow" or "Unfollow" or "Align" or "Unalign" or "Gesture" or "Push" or "Pop" or "Clear" or "Player" when args.Count > 0:
                Node(args[0]);
                break;
            case "Interact" when args.Count > 1: Node(args[0]); break;
        }
    }

    void Node(string path)
    {
        // Such a path depends on a value that is only known while the script runs.
        if (path.Contains('[') || path.StartsWith('$')) return;
        if (path.EndsWith('*')) Report(StoryNames.Known("reference", path[..^1], references));
        else if (!path.Contains("*/") && Stage.Find(path, true) == null)
            Report($"There is no node \"{path}\"{Spelling.Hint(path, Stage.All().Select(node => node.Path[1..]))}");
    }

    void Report(string problem)
    {
        // Null means that nothing is wrong, so callers pass on the result of a lookup unchecked.
        // With 10 lines before the script and index 4, the reported line is 15.
        if (problem != null) problems.Add($"{script.path}:{linesBefore + line + 1}: {problem}");
    }
}
