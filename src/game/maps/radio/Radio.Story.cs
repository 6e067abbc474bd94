namespace Clv;

// The radio's part in the story. Driving on with one particular station leads to another scene. If the player listens to other stations for too long, a conversation gives a hint.
public partial class Radio
{
    /// <summary>The scene to which the magic station leads.</summary>
    public const string MagicStationScene = "Barricade";

    /// <summary>Set only where the truck drives on the road map.</summary>
    public bool doMagicRadioStationStuff;
    public TextAsset vexelStationConversation, wrongStationConversation;
    public float timeBeforeWrongStationHint = 10;
    /// <summary>Miles to drive with the magic station playing, before the scene changes.</summary>
    public float magicStationDistanceToWarp = 15;

    public float wrongStationHintTimer;
    public bool wrongStationHintAvailable = true;
    /// <summary>Whether a conversation is running, or an actor has locked the player's input.</summary>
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

    /// <summary>Stops the truck for a conversation about the radio.</summary>
    static void Stop(TextAsset conversation, string endEvent)
    {
        EventManager.TriggerEvent("actor-lock");
        Actor.suppressAll = true;
        Marker.main.Lock();
        OverworldTruck.main.agent.ClearPath();
        // A conversation that could not start would never raise this event, and the truck would stay locked.
        if (!DialogManager.main.Conversation(conversation).Exists()) EventManager.TriggerEvent(endEvent);
    }

    static void DriveOn()
    {
        Actor.suppressAll = false;
        Marker.main.Unlock(false);
        EventManager.TriggerEvent("actor-release");
    }
}
