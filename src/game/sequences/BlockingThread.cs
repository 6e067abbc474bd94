namespace Clv;

/// <summary>Tasks that run one after another.</summary>
public class BlockingThread(string name, BlockingManager manager)
{
    public readonly string name = name;
    public bool paused;
    public readonly Queue<BlockingTask> queue = new();
    public BlockingTask task;
    bool hasStarted;

    public bool isEmpty => task == null && queue.Count == 0;

    /// <summary>Runs tasks until one of them needs more time.</summary>
    public void Update()
    {
        if (name != manager.menuThread && (paused || GameStateManager.paused)) return;
        if (hasStarted) task?.Update();
        while (true)
        {
            if (task is { completed: false }) return;
            if (task != null) manager.Log("completed: " + task.raw, true);
            task = null;
            if (!queue.TryDequeue(out var nextTask)) return;
            task = nextTask;
            StartTask(nextTask);
        }
    }

    /// <summary>A task that fails, or whose condition cannot be read, blocks only this thread.</summary>
    void StartTask(BlockingTask nextTask)
    {
        hasStarted = false;
        try
        {
            if (nextTask.condition != "" && !GameStateManager.CheckCondition(nextTask.condition, false))
            {
                nextTask.Interrupt();
                task = null;
                return;
            }
            manager.Log("dispatching: " + nextTask.raw, true);
            hasStarted = true;
            nextTask.Start();
        }
        catch (Exception failure)
        {
            nextTask.ReportError(failure);
        }
    }

    /// <summary>Interrupts the current task. Tasks that are still queued are removed without having started.</summary>
    public void Interrupt()
    {
        task?.Interrupt();
        manager.Log("interrupted: " + (task?.raw ?? name), true);
        task = null;
        queue.Clear();
    }
}
