namespace Clv;

/// <summary>Lets the player character sleep, and wake up at another position. This becomes available after some time on one road, or after repeated changes of direction.</summary>
public class UnderworldNap : VexelBehavior
{
    /// <summary>In seconds: the time on one road, and the time between two changes of direction.</summary>
    const float RequiredDuration = 60, MaxTurnInterval = 3;
    const int RequiredTurns = 3;

    public TextAsset promptConversation;
    public bool napEnabled;
    public bool unlocked;
    /// <summary>Seconds on the current road. Driving counts half.</summary>
    public float unlockTime;
    /// <summary>Changes of direction that each followed soon after the previous one.</summary>
    public int unlockTurns;
    public int lastRoad;
    public float lastVelocity;
    public double lastTurnTime;
    public bool proceed, blockUntilReponse;

    protected override void Start()
    {
        EventManager.AddEventListener("start-napping", () =>
        {
            if (!napEnabled) StartCoroutine(Nap());
        });
        EventManager.AddEventListener("nap-proceed", () => proceed = true);
        EventManager.AddEventListener("nap-cancel", () => proceed = false);
        EventManager.AddEventListener("nap-prompt-end", () =>
        {
            Actor.suppressAll = true;
            blockUntilReponse = false;
        });
        unlocked = GameStateManager.CheckCondition("underworld-nap-unlocked");
    }

    protected override void Update()
    {
        if (unlocked) return;
        var truck = UnderworldTruck.main;
        float velocity = truck.timeVelocity;
        unlockTime += MathF.Abs(velocity) > 1 ? Clock.Delta / 2 : Clock.Delta;
        if (truck.road != lastRoad)
        {
            unlockTime = 0;
            unlockTurns = 0;
        }
        if (velocity < 0 != lastVelocity < 0)
        {
            if (Clock.Time - lastTurnTime < MaxTurnInterval) unlockTurns++;
            lastTurnTime = Clock.Time;
        }
        if (unlockTurns > RequiredTurns || unlockTime > RequiredDuration) Unlock();
        lastRoad = truck.road;
        lastVelocity = velocity;
    }

    public void Unlock()
    {
        GameStateManager.SetGameVar("underworld-nap-unlocked", true);
        EventManager.TriggerEvent("nap-unlocked");
        unlocked = true;
    }

    IEnumerator<Wait> Nap()
    {
        napEnabled = true;
        var truck = UnderworldTruck.main;
        var subtitler = Subtitler.main;
        subtitler.Suppress(subtitler.layer_area_label);
        UnderworldTrigger.main.node.IsActive = false;
        Actor.suppressAll = true;
        if (MathF.Abs(truck.timeVelocity) > 1)
        {
            truck.Coast();
            yield return Wait.Seconds(1);
        }

        proceed = false;
        GameStateManager.SetGameVar("underworld-nap-counter", Maths.Mod(GameStateManager.GetGameVar("underworld-nap-counter").ToInteger() + 1, 4));
        var conversation = DialogManager.main.Conversation(promptConversation);
        // Without a conversation there is no answer, which counts as a refusal.
        blockUntilReponse = conversation.Exists();
        while (blockUntilReponse && conversation.Exists()) yield return null;

        if (proceed)
        {
            truck.LightOff(false);
            yield return Wait.Seconds(2);
            truck.JumpToSymbol(GameStateManager.GetGameVar("underworld-nap-hint").stringValue);
            yield return Wait.Seconds(1);
        }
        subtitler.UnSuppress(subtitler.layer_area_label);
        truck.LightOn(false);
        yield return Wait.Seconds(1);
        UnderworldTrigger.main.node.IsActive = true;
        Actor.suppressAll = false;
        napEnabled = false;
    }
}
