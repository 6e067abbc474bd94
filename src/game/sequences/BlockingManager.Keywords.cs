/*
 * Maps the command words of scripts to factories for their tasks. Parse passes the second token of
 * a line to FindTaskByName, then fills in the thread, arguments and condition of the new task and
 * calls its Init. Several words can share a class and differ only in the constructor argument, as
 * Walk, Run and Warp do with 0, 1 and -1. A word without an entry here makes Parse log an error
 * and drop the line.
 */
namespace Clv;

public partial class BlockingManager
{
    /// <summary>The commands of scripts.</summary>
    public static readonly IReadOnlyDictionary<string, Func<BlockingTask>> Keywords = new Dictionary<string, Func<BlockingTask>>
    {
        ["Align"] = () => new CharacterAlignTask(1),
        ["Unalign"] = () => new CharacterAlignTask(0),
        ["Audio"] = () => new AudioTask(),
        ["Breakpoint"] = () => new BreakpointTask(),
        ["Caption"] = () => new CaptionTask(),
        ["Push"] = () => new CharacterStateTask(1),
        ["Pop"] = () => new CharacterStateTask(0),
        ["Clear"] = () => new CharacterStateTask(2),
        ["Dialog"] = () => new DialogTask(),
        ["Enable"] = () => new StateTask(1),
        ["Disable"] = () => new StateTask(0),
        ["Event"] = () => new EventTask(),
        ["Exec"] = () => new FunctionTask(),
        ["Follow"] = () => new CharacterFollowTask(true),
        ["Unfollow"] = () => new CharacterFollowTask(false),
        ["Fork"] = () => new ForkTask(),
        ["Gesture"] = () => new CharacterGestureTask(),
        ["Input"] = () => new InputTask(),
        ["Interact"] = () => new InteractTask(),
        ["Interrupt"] = () => new InterruptTask(),
        ["Listen"] = () => new ListenTask(),
        ["LoadScene"] = () => new LoadSceneTask(),
        ["Log"] = () => new LogTask(),
        ["LogTime"] = () => new LogTask { timestamp = true },
        ["Look"] = () => new CharacterLookTask(false),
        ["Unlook"] = () => new CharacterLookTask(true),
        ["Marker"] = () => new MarkerTask(),
        ["Message"] = () => new MessageTask(),
        ["Moment"] = () => new MomentTask(),
        ["Walk"] = () => new CharacterMoveTask(0),
        ["Run"] = () => new CharacterMoveTask(1),
        ["Warp"] = () => new CharacterMoveTask(-1),
        ["Parent"] = () => new ParentTask(),
        ["Player"] = () => new PlayerTask(),
        ["Queue"] = () => new QueueTask(),
        ["Save"] = () => new SaveTask(),
        ["SceneChange"] = () => new SceneChangeTask(),
        ["Set"] = () => new VariableTask(),
        ["Sync"] = () => new SyncTask(),
        ["Tag"] = () => new TagTask(),
        ["Transform"] = () => new TransformTask(),
        ["Turn"] = () => new CharacterTurnTask(),
        ["Wait"] = () => new WaitTask(),
    };

    /// <summary>Creates the task of a command. With "*" after the command, the thread does not wait for it. Null for an unknown command.</summary>
    public static BlockingTask FindTaskByName(string name)
    {
        // The star must be the last character: "Walk*" looks up "Walk" and sets async to true.
        bool isAsync = name.EndsWith('*');
        // The lookup is case-sensitive, so "walk" finds nothing.
        if (!Keywords.TryGetValue(isAsync ? name[..^1] : name, out var createTask)) return null;
        // Each call needs a task of its own, because Parse writes the data of one script line into
        // it.
        var task = createTask();
        // Set before the task is returned, so it already holds when Parse calls Init.
        task.async = isAsync;
        return task;
    }
}
