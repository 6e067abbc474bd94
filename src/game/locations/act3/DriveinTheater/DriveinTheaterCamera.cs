namespace Clv;

/// <summary>Turns the view slowly around the screen.</summary>
public class DriveinTheaterCamera : VexelBehavior
{
    /// <summary>In degrees per second.</summary>
    public float speed;
    double startTime;

    protected override void Start() => startTime = Clock.Time;

    // The angle depends on the time since the start of the scene, so that the first view always shows the screen.
    protected override void Update() => node.LocalEuler = new Vector3(0, (float)((Clock.Time - startTime) * speed % 360), 0);
}
