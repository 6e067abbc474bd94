/*
 * Compares the commands of one script with the names of the loaded scene. Run splits the text into
 * commands, replaces macros and keeps track of functions, then CheckLine separates the condition
 * and passes the rest on by directive or command. Unknown nodes, functions, sounds and
 * conversations are reported at once, but events are only recorded, since their counterparts may
 * be in a script or field that is read later. Definitions of all script files therefore have to be
 * in SceneNames before the first of them is checked.
 */
namespace Clv;

/// <summary>Finds mistakes in a script, such as unknown commands and names, but hardly any within functions.</summary>
public class ScriptCheck(TextAsset script, SceneNames names, int lineOffset = 0)
{
    /// <summary>
    /// Index of the current line, from 0. Source reads it, so reports are only placed correctly
    /// while Run is in its loop.
    /// </summary>
    int line;

    public void Run()
    {
        // Scripts written directly in a field have not been added before. For script files this
        // repeats the definitions, so that their own macros win over those of the same name in
        // other scripts.
        names.AddDefinitions(script);
        var lines = script.Text.ReplaceLineEndings("\n").Split('\n');
        bool isInFunction = false, hasParameters = false;
        for (line = 0; line < lines.Length; line++)
            foreach (string command in lines[line].Split('#')[0].Split(';'))
            {
                string text = ReplaceMacros(command.Trim());
                var tokens = BlockingManager.Tokenize(text);
                if (tokens.Count == 0) continue;
                if (tokens[0] == "@end") isInFunction = false;
                else if (tokens[0] == "@func") (isInFunction, hasParameters) = (true, tokens.Count > 2);
                // Lines of a function may contain its parameters.
                else if (!isInFunction) CheckLine(text, tokens);
                // Other content may depend on the variables and events of a function without parameters.
                else if (!hasParameters && tokens is [_, "Set" or "Event" or "Event*", _, ..]) CheckLine(text, tokens);
            }
    }

    string ReplaceMacros(string text)
    {
        // Brackets without a known macro stay in the text, and CheckNode skips paths that contain
        // them.
        foreach (var (name, value) in names.Macros) text = text.Replace($"[{name}]", value);
        return text;
    }

    void CheckLine(string text, List<string> tokens)
    {
        if (tokens[0].StartsWith('@'))
        {
            CheckDirective(tokens);
            return;
        }
        // The condition has to be cut off before arguments are counted: "Main Set x 1 ?y" leaves
        // four tokens and the condition "y".
        var pieces = text.Split(" ?");
        if (pieces.Length > 1)
        {
            names.AddCondition(pieces[1].Trim(), Source);
            tokens = BlockingManager.Tokenize(pieces[0]);
        }
        if (tokens.Count < 2)
        {
            Report($"\"{text}\" needs a thread and a command");
            return;
        }
        string command = tokens[1].TrimEnd('*');
        if (BlockingManager.Keywords.ContainsKey(command)) CheckArguments(command, tokens[2..]);
        else Report($"There is no script command \"{command}\"{Spelling.Suggest(command, BlockingManager.Keywords.Keys)}");
    }

    void CheckDirective(List<string> tokens)
    {
        switch (tokens)
        {
            case ["@set", _, _]: break;
            case ["@ref", _, var path]: CheckNode(path); break;
            case ["@set" or "@ref", ..]: Report($"{tokens[0]} needs a name and a value"); break;
            default:
                string function = tokens[0] is "@inline" ? tokens.ElementAtOrDefault(1) : tokens[0][1..];
                RequireKnown("function", function ?? "", names.Functions);
                break;
        }
    }

    /// <summary>
    /// A command with too few arguments matches no case and passes without a report.
    /// </summary>
    void CheckArguments(string command, List<string> args)
    {
        switch (command)
        {
            case "Set" when args.Count > 1: names.AddAssignment(args[0], args[1], Source); break;
            // A number is a plain delay, while anything else is a condition to wait for.
            case "Wait" when args.Count > 0 && !float.TryParse(args[0], out _): names.AddCondition(args[0], Source); break;
            case "Event": args.ForEach(name => names.AddRaisedEvents(name, Source)); break;
            case "Listen" when args.Count > 0: names.AddListener(args[0], Source); break;
            case "Exec" when args.Count > 0: RequireKnown("function", args[0], names.Functions); break;
            case "Dialog" when args.Count > 0 && !args[0].StartsWith('$'): RequireKnown("conversation in the scene", args[0], names.Conversations); break;
            // These three destinations are accepted without being in the manifest.
            case "SceneChange" when args.Count > 0 && args[0] is not ("Overworld" or "Underworld" or "End"): RequireKnown("scene in Manifest.json", args[0], names.Story.ActsByScene.Keys); break;
            case "LoadScene" when args.Count > 0: RequireKnown("scene", args[0], [.. SceneFiles.Names]); break;
            case "Audio" when args.Count > 1 && args[0] is "Play" or "PlayRandom" or "FadeIn" or "FadeOut" or "FadeTo" or "SetVolume" or "SetPitch" or "SetPan":
                foreach (string clip in args[1].Split(',')) RequireKnown("sound in the scene", clip, names.Sounds);
                break;
            case "Enable" or "Disable" or "Tag" or "Message" or "Parent" or "Transform" or "Walk" or "Run" or "Warp" or "Turn" or "Look" or "Unlook"
                or "Follow" or "Unfollow" or "Align" or "Unalign" or "Gesture" or "Push" or "Pop" or "Clear" or "Player" when args.Count > 0:
                CheckNode(args[0]);
                // The argument of a message may end with an event: "Dock 0.8,exchange-at-the-quay".
                if (command == "Message" && args.ElementAtOrDefault(2)?.Split(',', 2) is [_, var eventName] && !float.TryParse(eventName, out _)) names.AddRaisedEvents(eventName, Source);
                break;
            case "Interact" when args.Count > 1: CheckNode(args[0]); break;
        }
    }

    void CheckNode(string path)
    {
        // Such paths are only known when the script runs.
        if (path.Contains('[') || path.StartsWith('$')) return;
        if (path.EndsWith('*')) RequireKnown("reference", path[..^1], names.References);
        else if (!path.Contains("*/") && Stage.Find(path, true) == null)
            Report($"There is no node \"{path}\"{Spelling.Suggest(path, Stage.GetNodes().Select(node => node.Path[1..]))}");
    }

    /// <summary>
    /// A script within a field starts further down in its file: with an offset of 40, its first
    /// line is reported as 41.
    /// </summary>
    string Source => $"{script.Path}:{lineOffset + line + 1}";
    void Report(string problem) => names.Report(Source, problem);
    void RequireKnown(string kind, string name, IReadOnlyCollection<string> known) => names.RequireKnown(kind, name, known, Source);
}
