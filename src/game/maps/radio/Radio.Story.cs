namespace Clv;

// One station leads below the road: who hears it drives on, and is somewhere else. Who listens to others too long is told.
public partial class Radio
{
    /// <summary>Where one is then.</summary>
    public const string MagicStationScene = "Barricade";

    /// <summary>Only where a truck drives on the road map.</summary>
    public bool doMagicRadioStationStuff;
    public TextAsset vexelStationConversation, wrongStationConversation;
    public float timeBeforeWrongStationHint = 10;
    /// <summary>Miles with the station still playing.</summary>
    public float magicStationDistanceToWarp = 15;

    public float wrongStationHintTimer;
    public bool wrongStationHintAvailable = true;
    /// <summary>Somebody talks, or has the player.</summary>
    public bool interactionLock;
    public float magicStationDriveDistance;
    public bool warping, didMagicConversation;

    void ListenToStory()
    {
        EventManager.AddEventListener("start-conversation", () => interactionLock = true);
        EventManager.AddEventListener("actor-lock", () => interactionLock = true);
        EventManager.AddEventListener("actor-release", () => interactionLock = false);
        EventManager.AddEventListener("end-conversation", () =>
        {
            targetRadioMasterVolume = 1;
            interactionLock = false;
        });
        EventManager.AddEventListener("fade-out-radio", () => targetRadioMasterVolume = 0);
        EventManager.AddEventListener("end-magic-station-conversation", () =>
        {
            didMagicConversation = true;
            DriveOn();
        });
        EventManager.AddEventListener("end-station-hint-conversation", DriveOn);
        if (GameStateManager.CheckCondition("overworld-heard-vexel-station", false)) didMagicConversation = true;
        if (GameStateManager.CheckCondition("!lower-room-ruvod-gave-vexel-directions", false)) wrongStationHintAvailable = false;
    }

    void FollowStory()
    {
        if (!power) wrongStationHintTimer = 0;
        else if (tuned != null && !interactionLock) wrongStationHintTimer = Motion.MoveTowards(wrongStationHintTimer, timeBeforeWrongStationHint, Clock.Delta);

        bool free = doMagicRadioStationStuff && tuned != null && power && !warping && !interactionLock;
        if (free && tuned.magic) FollowTheNote();
        else
        {
            magicStationDriveDistance = 0;
            if (free && wrongStationHintAvailable && !didMagicConversation && wrongStationHintTimer == timeBeforeWrongStationHint) Hint();
        }
    }

    void FollowTheNote()
    {
        if (!didMagicConversation)
        {
            didMagicConversation = true;
            SnapFrequency(tuned.frequency);
            Stop(vexelStationConversation, "end-magic-station-conversation");
        }
        magicStationDriveDistance += OverworldTruck.main.odometerThisFrame;
        if (magicStationDriveDistance < magicStationDistanceToWarp) return;
        warping = true;
        Marker.main.Lock();
        Actor.suppressAll = true;
        StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene(MagicStationScene), 1));
    }

    void Hint()
    {
        DebugManager.Log("doing wrong station conversation");
        wrongStationHintAvailable = false;
        Stop(wrongStationConversation, "end-station-hint-conversation");
    }

    /// <summary>The truck stands while somebody speaks about what is heard.</summary>
    static void Stop(TextAsset conversation, string endEvent)
    {
        EventManager.TriggerEvent("actor-lock");
        Actor.suppressAll = true;
        Marker.main.Lock();
        OverworldTruck.main.agent.ClearPath();
        // Who was not heard will not end it.
        if (!DialogManager.main.Conversation(conversation).Exists()) EventManager.TriggerEvent(endEvent);
    }

    static void DriveOn()
    {
        Actor.suppressAll = false;
        Marker.main.Unlock(false);
        EventManager.TriggerEvent("actor-release");
    }
}
