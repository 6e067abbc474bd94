namespace Clv;

/// <summary>Patch serves at the bar, and goes to watch the musician after some time without a conversation.</summary>
public class TikiPatch : VexelBehavior
{
    /// <summary>Seconds without a conversation until he goes.</summary>
    public float watchPerformerTimeout;
    public bool watchingPerformer;
    public float serveTimeout;

    protected override void Start() => Move("WatchPerformer");

    public void WatchPerformer()
    {
        watchingPerformer = true;
        Move("WatchPerformer");
    }

    public void AttendBar()
    {
        serveTimeout = 0;
        watchingPerformer = false;
        Move("AttendBar");
    }

    static void Move(string where) => BlockingManager.main.Exec("MovePatch " + where);

    protected override void Update()
    {
        if (!DialogManager.main.dialogRunning) serveTimeout += Clock.Delta;
        if (serveTimeout > watchPerformerTimeout && !watchingPerformer) WatchPerformer();
    }
}
