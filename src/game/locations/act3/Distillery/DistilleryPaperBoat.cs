namespace Clv;

/// <summary>A paper boat that turns and rocks on the water.</summary>
public class DistilleryPaperBoat : VexelBehavior
{
    public Node boat;
    public Vector3 initialEulers;

    protected override void Start() => initialEulers = node.LocalEuler;

    protected override void Update()
    {
        double t = Clock.Time;
        node.LocalEuler = initialEulers + new Vector3(0, Clock.Cycle(10), 0);
        boat.LocalEuler = new Vector3(2.5f * MathF.Cos(MathF.PI * t), 5 * MathF.Sin(MathF.Tau * t), 0);
    }
}

/// <summary>Starts the paper boat once the player character has stood still by the water for a while.</summary>
public class DistilleryPaperBoatZone : PresenceVolume
{
    const float StillDuration = 3, StartDistance = 15, TrophyDelay = 5;

    public CharacterManager vidizazov;
    public DistilleryPaperBoat boat;
    public float speed;
    /// <summary>Seconds that Vidizazov has stood still since he entered this volume.</summary>
    public float delay;
    public bool triggered;

    protected override void Update()
    {
        if (!havePlayer) delay = 0;
        else if (vidizazov.platform.idleState.Weight > 0.5f) delay += Clock.Delta;
        if (delay > StillDuration && !triggered)
        {
            triggered = true;
            StartBoat();
        }
        if (triggered) boat.node.Position += speed * Clock.Delta * Axis.Right;
    }

    public void StartBoat()
    {
        boat.node.Position = boat.node.Position with { X = vidizazov.node.Position.X - StartDistance };
        if (!GameStateManager.CheckCondition("three:museum-parking-completed-boat-watch", false)) return;
        StartCoroutine(TimeUtils.Delay(() =>
        {
            GameStateManager.SetGameVar("distillery-saw-paper-boat", "true", true);
            Trophies.AwardTrophy(Trophies.TrophyType.PAPER_BOAT_DISTILLERY);
        }, TrophyDelay));
    }
}
