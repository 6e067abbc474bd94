namespace Clv;

/// <summary>Chooses the mode of the stick: on the ring and the upper stairs it points at positions on the screen, further down it steers the player character directly.</summary>
public class HotmkGamepad : VexelBehavior
{
    const float WorldModeHeight = -38.5f;

    public bool ready, worldMode;

    static bool IsNearGround => Marker.main.follower.node.Position.Y < WorldModeHeight;

    protected override void Start() => StartCoroutine(TimeUtils.DelayOneFrame(Initialise));

    void Initialise()
    {
        worldMode = Marker.main.follower.Exists() && IsNearGround;
        ready = true;
    }

    protected override void Update()
    {
        if (!ready || !Marker.main.follower.Exists() || !Gamepad.enabled || !Stick.main.Exists()) return;
        worldMode = IsNearGround;
        Stick.main.mode = worldMode ? StickMode.WorldMarker : StickMode.ScreenMarker;
    }
}
