namespace Clv;

/// <summary>The view goes round the screen, as slowly as one leans back.</summary>
public class DriveinTheaterCamera : VexelBehavior
{
    /// <summary>Degrees from one edge of the film to the other, and a little air.</summary>
    const float Film = 27;

    /// <summary>Degrees a second.</summary>
    public float speed;
    float arrived, usualView;

    protected override void Start()
    {
        arrived = Clock.Time;
        usualView = Camera.Main.fieldOfView;
    }

    protected override void Update()
    {
        // Since one came here, not since the game began: the screen is always in sight at first.
        node.LocalEuler = new Vector3(0, (Clock.Time - arrived) * speed, 0);
        // A narrow window sees more above and below, and the whole film.
        float whole = 2 * MathF.Atan(MathF.Tan(Film / 2 * Turns.ToRadians) / Camera.Main.aspect) / Turns.ToRadians;
        Camera.Main.fieldOfView = MathF.Max(usualView, whole);
    }
}
