namespace Clv;

/// <summary>Chooses the mode of the stick: on the upper stairs it points at positions on the screen, further down it steers the player character directly.</summary>
public class HotmkGamepad : VexelBehavior
{
    const float Ground = -38.5f;

    public bool ready, worldMode;

    static bool IsBelow => Marker.main.follower.node.Position.Y < Ground;

    protected override void Start() => StartCoroutine(TimeUtils.DelayOneFrame(Begin));

    void Begin()
    {
        worldMode = Marker.main.follower.Exists() && IsBelow;
        ready = true;
    }

    protected override void Update()
    {
        if (!ready || !Marker.main.follower.Exists() || !Gamepad.enabled || !Stick.main.Exists()) return;
        worldMode = IsBelow;
        Stick.main.mode = worldMode ? StickMode.WorldMarker : StickMode.ScreenMarker;
    }
}
