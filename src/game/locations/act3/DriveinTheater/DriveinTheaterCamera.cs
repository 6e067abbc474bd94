namespace Clv;

/// <summary>Turns the view slowly around the screen.</summary>
public class DriveinTheaterCamera : VexelBehavior
{
    /// <summary>In degrees per second.</summary>
    public float speed;
    double startTime;

    protected override void Start() => startTime = Clock.Time;

    // Counts from the start of the scene, not of the game: the screen is always in sight at first.
    protected override void Update() => node.LocalEuler = new Vector3(0, (float)((Clock.Time - startTime) * speed % 360), 0);
}
