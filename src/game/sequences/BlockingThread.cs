namespace Clv;

/// <summary>Tasks that run one after another.</summary>
public class BlockingThread(string name, BlockingManager manager)
{
    public readonly string name = name;
    public bool paused;
    public readonly Queue<BlockingTask> queue = new();
    public BlockingTask task;

    public bool isEmpty => task == null && queue.Count == 0;

    /// <summary>Goes on up to the first task that takes its time.</summary>
    public void Update()
    {
        if (name != manager.menuThread && (paused || GameStateManager.paused)) return;
        task?.Update();
        while (true)
        {
            if (task is { completed: false }) return;
            if (task != null) manager.Log("completed: " + task.raw, true);
            task = null;
            if (!queue.TryDequeue(out var next)) return;
            task = next;
            if (next.condition != "" && !GameStateManager.CheckCondition(next.condition, false))
            {
                next.Interrupt();
                task = null;
                continue;
            }
            manager.Log("dispatching: " + next.raw, true);
            Begin(next);
        }
    }

    /// <summary>A line that fails holds this thread, and no other.</summary>
    void Begin(BlockingTask next)
    {
        try
        {
            next.Start();
        }
        catch (Exception failure)
        {
            next.Complain(failure);
        }
    }

    /// <summary>What is queued vanishes without having begun.</summary>
    public void Interrupt()
    {
        task?.Interrupt();
        manager.Log("interrupted: " + (task?.raw ?? name), true);
        task = null;
        queue.Clear();
    }
}
