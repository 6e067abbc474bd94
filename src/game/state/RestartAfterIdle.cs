namespace Clv;

/// <summary>Plays the scene from its beginning when nobody has touched anything for long.</summary>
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
