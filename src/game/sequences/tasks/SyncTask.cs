namespace Clv;

/// <summary><c>Sync thread ...</c>: waits until these threads have no lines left.</summary>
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
