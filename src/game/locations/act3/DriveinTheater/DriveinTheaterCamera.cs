namespace Clv;

/// <summary>The view goes round the screen, as slowly as one leans back.</summary>
public class DriveinTheaterCamera : VexelBehavior
{
    /// <summary>Degrees a second.</summary>
    public float speed;
    double arrived;

    protected override void Start() => arrived = Clock.Time;

    // Since one came here, not since the game began: the screen is always in sight at first.
    protected override void Update() => node.LocalEuler = new Vector3(0, (float)((Clock.Time - arrived) * speed % 360), 0);
}
