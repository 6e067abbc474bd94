namespace Clv;

/// <summary>The view goes round the screen, as slowly as one leans back.</summary>
public class DriveinTheaterCamera : VexelBehavior
{
    /// <summary>Degrees from one edge of the film to the other, and a little air.</summary>
    const float Film = 27;

    /// <summary>Degrees a second.</summary>
    public float speed;
    /// <summary>While people talk below the film there is more room there.</summary>
    const float Wider = 1.2f, Lower = 3.4f;
    double arrived;
    float usualView, talk;
    Vector3 usualTurn;

    protected override void Start()
    {
        arrived = Clock.Time;
        usualView = Camera.Main.fieldOfView;
        usualTurn = Camera.Main.node.LocalEuler;
    }

    protected override void Update()
    {
        // Since one came here, not since the game began: the screen is always in sight at first.
        node.LocalEuler = new Vector3(0, (float)((Clock.Time - arrived) * speed % 360), 0);
        // A narrow window sees more above and below, and the whole film.
        float whole = 2 * MathF.Atan(MathF.Tan(Film / 2 * Turns.ToRadians) / Camera.Main.aspect) / Turns.ToRadians;
        bool talking = DialogManager.main.Exists() && DialogManager.main.dialogRunning;
        talk = Math.Clamp(talk + (talking ? Clock.Delta : -Clock.Delta) / 2, 0, 1);
        float room = Lerp.EaseInOut(0, 1, talk);
        Camera.Main.fieldOfView = MathF.Max(usualView, whole) * (1 + (Wider - 1) * room);
        Camera.Main.node.LocalEuler = usualTurn + new Vector3(Lower * room, 0, 0);
    }
}
