/*
 * Expands a function into script lines and queues them through BlockingManager, for an Exec line
 * or directly from code through Queue. The task completes once the lines are queued, not when they
 * have run. If the call is wrong, nothing is queued and an Exec line blocks its thread.
 */
namespace Clv;

/// <summary><c>Exec function argument ...</c>: queues the lines of a function.</summary>
public class FunctionTask : BlockingTask
{
    public override void Dispatch()
    {
        if (Expand(args, raw)) Complete();
    }

    /// <summary>Queues the lines of a function at once.</summary>
    public static void Queue(string command) => Expand(BlockingManager.Tokenize(command), command);

    static bool Expand(List<string> call, string source)
    {
        var manager = BlockingManager.main;
        string problem = null;
        BlockingFunction function = null;
        if (call.Count == 0) problem = "function name not specified: ";
        else if (!manager.functions.TryGetValue(call[0], out function)) problem = "function undefined: ";
        else if (call.Count != function.args.Count + 1) problem = "wrong number of arguments: ";
        if (problem != null)
        {
            manager.LogError(problem + source);
            return false;
        }
        foreach (string line in function.body)
        {
            string expandedLine = line;
            // Parameters are replaced as plain text, in order.
            for (int i = 0; i < function.args.Count; i++) expandedLine = expandedLine.Replace(function.args[i], call[i + 1]);
            manager.Queue(expandedLine);
        }
        return true;
    }
}
