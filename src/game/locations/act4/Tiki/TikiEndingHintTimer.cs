namespace Clv;

/// <summary>Whoever hasn't found the way back after a while is reminded of it.</summary>
public class TikiEndingHintTimer : VexelBehavior
{
    /// <summary>Seconds without a talk.</summary>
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
