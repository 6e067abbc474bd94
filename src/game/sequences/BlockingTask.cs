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
    /// <summary>Called when the task is done, not when it is skipped or stopped.</summary>
    public Action callback;
    public bool completed;
    /// <summary>The thread does not wait for what the task has begun.</summary>
    public bool async;

    /// <summary>When the line is queued.</summary>
    public virtual void Init() { }

    public virtual void Start()
    {
        Dispatch();
        if (async) Complete();
    }

    /// <summary>The work itself. A task that does not complete holds its thread.</summary>
    public virtual void Dispatch() => Complete();

    /// <summary>Every frame from the next one on.</summary>
    public virtual void Update() { }

    public virtual void Interrupt() => completed = true;

    public virtual void Complete()
    {
        if (completed) return;
        completed = true;
        callback?.Invoke();
    }

    /// <summary>Tells what is wrong with the line.</summary>
    protected void ReportError(string problem) => BlockingManager.main.LogError(problem + raw);
    internal void ReportError(Exception failure) => BlockingManager.main.LogError($"{raw}: {failure}");

    /// <summary>A node that an argument names; a missing one is complained about.</summary>
    protected Node Find(int argument, string problem)
    {
        var node = BlockingManager.Find(args[argument]);
        if (node == null) ReportError(problem);
        return node;
    }
}
