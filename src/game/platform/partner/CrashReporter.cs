/*
 * Keeps the latest breadcrumbs in a bounded queue and, on Notify, joins them with the exception
 * and the metadata from onSend into one log line.
 */
namespace Quindle;

/// <summary>Writes error reports to the log, with the latest events, the player and the versions in use.</summary>
public sealed class CrashReporter(Action<Dictionary<string, string>> onSend)
{
    const int MaxBreadcrumbs = 100;
    readonly Queue<string> breadcrumbs = new();

    public void LeaveBreadcrumb(string message)
    {
        lock (breadcrumbs)
        {
            breadcrumbs.Enqueue(message);
            // The 101st message pushes out the oldest, so the trail holds at most 100.
            if (breadcrumbs.Count > MaxBreadcrumbs) breadcrumbs.Dequeue();
        }
    }

    public void Notify(Exception exception)
    {
        var metadata = new Dictionary<string, string>();
        // Runs for each report, outside the lock, so the values are current.
        onSend(metadata);
        string breadcrumbTrail;
        lock (breadcrumbs) breadcrumbTrail = string.Join(" > ", breadcrumbs);
        QdLog.Log($"CrashReport {exception.GetType().Name}: {exception.Message} [{string.Join(", ", metadata.Select(pair => $"{pair.Key}={pair.Value}"))}] {breadcrumbTrail}");
    }
}
