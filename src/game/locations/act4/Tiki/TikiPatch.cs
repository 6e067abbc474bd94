namespace Clv;

/// <summary>Patch watches the musician, serves at the bar when a script asks for it, and goes back after some time.</summary>
public class TikiPatch : VexelBehavior
{
    /// <summary>Seconds that Patch stays at the bar, not counting conversations.</summary>
    public float watchPerformerTimeout;
    public bool watchingPerformer;
    public float serveTimeout;

    protected override void Start() => MoveTo("WatchPerformer");

    public void WatchPerformer()
    {
        watchingPerformer = true;
        MoveTo("WatchPerformer");
    }

    public void AttendBar()
    {
        serveTimeout = 0;
        watchingPerformer = false;
        MoveTo("AttendBar");
    }

    static void MoveTo(string destination) => BlockingManager.main.Exec("MovePatch " + destination);

    protected override void Update()
    {
        if (!DialogManager.main.dialogRunning) serveTimeout += Clock.Delta;
        if (serveTimeout > watchPerformerTimeout && !watchingPerformer) WatchPerformer();
    }
}
