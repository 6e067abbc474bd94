namespace Clv;

/// <summary>Tells once in a journey how one walks, if somebody is free to go and doesn't.</summary>
public class FirstSteps : VexelBehavior
{
    const string Known = "none:has-walked";

    /// <summary>Seconds in which one may find out by oneself, and for which it is told.</summary>
    public float patience = 5, duration = 12;
    float idle;
    bool told;

    static bool CanWalk => Marker.main.Alive() is { locked: false } marker && marker.follower.Exists() && !Actor.current.Exists() && !InputManager.main.locked && !InputManager.main.escaped
        && !GameStateManager.paused && DialogManager.main.Alive()?.dialogRunning != true;

    protected override void Start() => enabled = !GameStateManager.CheckCondition(Known, false);

    protected override void Update()
    {
        if (!CanWalk) idle = 0;
        else if (Marker.main.isMoving) Finish();
        else if ((idle += Clock.Delta) > patience && !told) Tell();
    }

    void Tell()
    {
        told = true;
        var captions = Subtitler.main;
        if (Gamepad.enabled) captions.LocAndSet("The left stick leads him.", "FirstSteps|1", captions.layer_loc, duration);
        else captions.LocAndSet("Click or tap the ground, and he walks there.", "FirstSteps|2", captions.layer_loc, duration);
    }

    void Finish()
    {
        enabled = false;
        GameStateManager.SetGameVar(Known, true);
        if (told) Subtitler.main.ClearLoc();
    }
}
