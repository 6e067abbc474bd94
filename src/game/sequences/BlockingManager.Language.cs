namespace Clv;

// Turns the text of scripts into tasks.
public partial class BlockingManager
{
    static readonly string[] lineEnds = ["\r\n", "\n"], commandEnds = ["\r\n", "\n", ";"];

    /// <summary>Queues a script. Macros are replaced immediately, with their current values.</summary>
    public void QueueScript(string script)
    {
        CollectMacros(script);
        QueueList(SplitCommands(StripComments(ApplyMacros(script))));
    }

    static string[] SplitCommands(string text) => text.Split(commandEnds, StringSplitOptions.RemoveEmptyEntries);

    public void CollectMacros(string source)
    {
        foreach (string line in SplitCommands(source))
        {
            var tokens = Tokenize(line);
            if (tokens.Count == 0 || tokens[0] != "@set") continue;
            if (tokens.Count != 3)
            {
                LogError("@set takes two arguments: " + line);
                return;
            }
            macros[tokens[1]] = tokens[2].StartsWith('$') ? GameStateManager.GetGameVar(tokens[2][1..]).ToString() : tokens[2];
        }
    }

    /// <summary>Replaces "[name]" by the value of a macro. Callers can pass macros of their own, to which the player character and the actor are added.</summary>
    public static string ApplyMacros(string source, IDictionary<string, string> macros = null)
    {
        macros ??= new OrderedDictionary<string, string>();
        if (!macros.ContainsKey("PLAYER") && FindPlayer() is { } player) macros["PLAYER"] = GetAbsName(player);
        if (!macros.ContainsKey("ACTOR") && (Actor.current.OrNull() ?? Actor.last.OrNull()) is { } actor) macros["ACTOR"] = GetAbsName(actor.node);
        foreach (var (name, value) in macros.Concat(main.macros)) source = source.Replace($"[{name}]", value);
        return source;
    }

    /// <summary>Finds the character that the marker leads. On a moving platform, <see cref="Marker.follower"/> is another agent, and before the first frame there is none yet.</summary>
    static Node FindPlayer() => Marker.main.OrNull() is { } marker ? marker.characterAgent.OrNull()?.node ?? marker.follower.OrNull()?.node : null;

    public static string StripComments(string source) =>
        string.Join('\n', source.Split(lineEnds, StringSplitOptions.RemoveEmptyEntries).Where(line => line[0] != '#').Select(RemoveComment));

    static string RemoveComment(string line) => line.Split('#', 2)[0];

    /// <summary>Queues lines one by one, and executes the directives between them.</summary>
    public void QueueList(string[] commands)
    {
        BlockingFunction definition = null;
        foreach (string command in commands)
        {
            string line = RemoveComment(command).Trim();
            if (definition != null)
            {
                if (line.StartsWith("@end"))
                {
                    functions[definition.name] = definition;
                    definition = null;
                }
                else definition.body.Add(line);
            }
            else if (line.StartsWith("@func"))
            {
                var tokens = Tokenize(line);
                if (tokens.Count < 2)
                {
                    LogError("function name not specified: " + line);
                    return;
                }
                definition = new BlockingFunction { name = tokens[1], args = tokens[2..] };
            }
            else if (line.StartsWith("@set") || line.StartsWith("@ref"))
            {
                var tokens = Tokenize(line);
                if (tokens.Count != 3)
                {
                    LogError("wrong number of arguments: " + command);
                    return;
                }
                if (line.StartsWith("@set")) macros[tokens[1]] = tokens[2];
                else references[tokens[1]] = Find(tokens[2]);
            }
            else Queue(line);
        }
    }

    /// <summary>Queues one line on the thread that it names. "@function" queues a function call, and "@inline function" the lines of the function.</summary>
    public void Queue(string command, Action callback = null)
    {
        command = command.Trim();
        if (command == "") return;
        if (command.StartsWith("@inline"))
        {
            FunctionTask.Queue(command.Length > 8 ? command[8..].Trim() : "");
            return;
        }
        if (command.StartsWith('@'))
        {
            Exec(command[1..]);
            return;
        }
        if (Parse(command) is not { } task) return;
        task.callback = callback;
        GetOrCreateThread(task.thread).queue.Enqueue(task);
        Log("queued: " + task.raw, true);
    }

    /// <summary>Queues a function call on the <see cref="mainThread"/>.</summary>
    public void Exec(string call) => Queue($"{mainThread} Exec {call}");

    /// <summary>Splits a line at its spaces. A text in quotes is one token.</summary>
    public static List<string> Tokenize(string text)
    {
        var tokens = new List<string>();
        bool isQuoted = false;
        foreach (string piece in text.Split('"'))
        {
            if (isQuoted) tokens.Add(piece);
            else tokens.AddRange(piece.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            isQuoted = !isQuoted;
        }
        return tokens;
    }

    /// <summary>Returns the task of a line, or null if its thread or command is missing, or the command unknown.</summary>
    public BlockingTask Parse(string command)
    {
        var pieces = command.Split(" ?", StringSplitOptions.RemoveEmptyEntries);
        if (pieces.Length > 1) command = pieces[0];
        var tokens = Tokenize(command);
        if (tokens.Count < 2)
        {
            LogError("thread (arg1) and task (arg2) must be specified: " + command);
            return null;
        }
        if (FindTaskByName(tokens[1]) is not { } task)
        {
            LogError("could not find task class: " + command);
            return null;
        }
        task.thread = tokens[0];
        task.cmd = tokens[1];
        task.args = tokens[2..];
        task.raw = command;
        task.condition = pieces.Length > 1 ? pieces[1].Trim() : "";
        task.Init();
        return task;
    }

    public static bool IsPlacement(string raw) => raw.StartsWith('&');

    public static BlockingPlacement ParsePlacement(string raw)
    {
        if (!IsPlacement(raw)) return null;
        var numbers = raw.TrimStart('&').Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (numbers.Length is < 3 or > 4) return null;
        var values = Array.ConvertAll(numbers, number => Maths.ToFloat(number.Trim()));
        return new BlockingPlacement
        {
            position = new Vector3(values[0], values[1], values[2]),
            rotation = values.Length > 3 ? Rotations.FromEuler(0, values[3], 0) : Quaternion.Identity,
        };
    }

    /// <summary>Returns the path of a node as scripts write it.</summary>
    public static string GetAbsName(Node t)
    {
        string path = t.Path[1..];
        return path.Contains(' ') ? $"\"{path}\"" : path;
    }
}
