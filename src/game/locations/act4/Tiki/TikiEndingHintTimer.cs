namespace Clv;

/// <summary>Offers the way back to the tugboat after some time without a conversation.</summary>
public class TikiEndingHintTimer : VexelBehavior
{
    /// <summary>Seconds without a conversation until the offer appears.</summary>
    public float timer = 30;
    public bool timerActive;
    Actor actor;
    float defaultTimer;

    protected override void Start()
    {
        actor = Get<Actor>();
        actor.suppress = true;
        defaultTimer = timer;
        EventManager.AddEventListener("start-ending-hint-timer", () => timerActive = true);
        EventManager.AddEventListener("start-conversation", Reset);
        EventManager.AddEventListener("reset-ending-hint-timer", Reset);
    }

    void Reset() => timer = defaultTimer;

    protected override void Update()
    {
        if (!timerActive || DialogManager.main.dialogRunning) return;
        timer = MathF.Max(timer - Clock.Delta, 0);
        if (timer > 0) return;
        timerActive = false;
        actor.suppress = false;
    }
}
