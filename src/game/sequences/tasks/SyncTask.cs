namespace Clv;

/// <summary>Sync thread ...: waits until all of them have run out of lines.</summary>
public class SyncTask : BlockingTask
{
    public List<string> remaining = [];

    public override void Dispatch() => remaining = [.. args];

    public override void Update()
    {
        remaining.RemoveAll(name => !BlockingManager.main.threads.ContainsKey(name));
        if (remaining.Count == 0) Complete();
    }
}
