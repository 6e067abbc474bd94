namespace Clv;

/// <summary>One line of a script.</summary>
public abstract class BlockingTask
{
    /// <summary>The line without its condition.</summary>
    public string raw;
    public string cmd;
    public string thread;
    public string condition = "";
    public List<string> args = [];
    /// <summary>Called when the task is completed, not when it is skipped or interrupted.</summary>
    public Action callback;
    public bool completed;
    /// <summary>Whether the thread continues without waiting for the task.</summary>
    public bool async;

    /// <summary>Called when the line is queued.</summary>
    public virtual void Init() { }

    public virtual void Start()
    {
        Dispatch();
        if (async) Complete();
    }

    /// <summary>Does the work. A task that does not complete blocks its thread.</summary>
    public virtual void Dispatch() => Complete();

    /// <summary>Called each time the thread is updated, from the frame after the start.</summary>
    public virtual void Update() { }

    public virtual void Interrupt() => completed = true;

    public virtual void Complete()
    {
        if (completed) return;
        completed = true;
        callback?.Invoke();
    }

    /// <summary>Logs what is wrong with the line.</summary>
    protected void ReportError(string problem) => BlockingManager.main.LogError(problem + raw);
    internal void ReportError(Exception failure) => BlockingManager.main.LogError($"{raw}: {failure}");

    /// <summary>Returns the node that an argument names. If it cannot be found, the problem is logged.</summary>
    protected Node Find(int argument, string problem)
    {
        var node = BlockingManager.Find(args[argument]);
        if (node == null) ReportError(problem);
        return node;
    }
}
