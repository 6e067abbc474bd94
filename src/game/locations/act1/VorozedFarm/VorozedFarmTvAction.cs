namespace Clv;

/// <summary>Ravida and the Weaver watch television. The camera moves up to the screen, waits for any input, and comes back when the Weaver has gone.</summary>
public class VorozedFarmTvAction : ActorAction
{
    public TextAsset conversation;
    /// <summary>Clock times of the view of the room, and of the one close to the screen.</summary>
    public float startTime, endTime;
    /// <summary>Stays visible beside the conversation, or above it if there is no space for a column.</summary>
    public Node screen;
    public bool enter, exit;

    protected override void Start() => EventManager.AddEventListener("vorozed-farm-weaver-gone", () =>
    {
        exit = true;
        VorozedFarm.main.SetTime(startTime);
    });

    public override void OnActionStart()
    {
        base.OnActionStart();
        VorozedFarm.main.SetTime(endTime);
        enter = true;
    }

    protected override void Update()
    {
        base.Update();
        float time = VorozedFarm.main.time;
        if (enter)
        {
            EventManager.TriggerEvent("disable-input");
            if (time > endTime - 0.001f)
            {
                EventManager.TriggerEvent("enable-input");
                enter = false;
                StartCoroutine(WaitForInput());
            }
        }
        if (!exit) return;
        EventManager.TriggerEvent("disable-input");
        if (time >= startTime + 0.01f) return;
        EventManager.TriggerEvent("enable-input");
        exit = false;
        Release();
    }

    IEnumerator<Wait> WaitForInput()
    {
        do
        {
            // A press that opens or closes the menu does not count.
            while (GameStateManager.paused || Pointer.pressed) yield return null;
            do yield return null;
            while (!Pointer.pressed && !Touches.tapped && !Gamepad.actions.AnyInputThisFrame());
            yield return null;
        }
        while (GameStateManager.paused);
        StartCoroutine(Conversations.Play(conversation, ConfigureWindow));
    }

    void ConfigureWindow(DialogWindowConfig window)
    {
        ConversationBeside.Configure(screen, 0.28f)(window);
        window.classic = new DialogWindowConfig.Classic { position = new Vector2(0.5f, 0), height = 6, arrow = false };
    }

    public override void OnActionEnd()
    {
        Marker.main.Unlock(false);
        EventManager.TriggerEvent("enable-outside-actor");
    }
}
