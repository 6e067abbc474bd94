namespace Clv;

/// <summary>Restarts the scene after <see cref="idleTime"/> seconds without input.</summary>
public class RestartAfterIdle : Behaviour
{
    public float idleTime = 600;
    bool reloading;

    protected override void Update()
    {
        if (reloading || !(InputManager.main?.idle > idleTime)) return;
        reloading = true;
        Stage.LoadScene(Stage.SceneName);
    }
}
