namespace Clv;

// The radio's part in the story. Driving on with one particular station leads to another scene. If the player listens to other stations for too long, a conversation gives a hint.
public partial class Radio
{
    /// <summary>The scene to which the magic station leads.</summary>
    public const string MagicStationScene = "Barricade";

    /// <summary>Whether the radio plays its part in the story in the current scene.</summary>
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

    void AddStoryListeners()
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
            ReleaseTruck();
        });
        EventManager.AddEventListener("end-station-hint-conversation", ReleaseTruck);
        if (GameStateManager.CheckCondition("overworld-heard-vexel-station", false)) didMagicConversation = true;
        if (GameStateManager.CheckCondition("!lower-room-ruvod-gave-vexel-directions", false)) wrongStationHintAvailable = false;
    }

    void UpdateStory()
    {
        if (!power) wrongStationHintTimer = 0;
        else if (tunedStation != null && !interactionLock) wrongStationHintTimer = Motion.MoveTowards(wrongStationHintTimer, timeBeforeWrongStationHint, Clock.Delta);

        bool canTriggerStory = doMagicRadioStationStuff && tunedStation != null && power && !warping && !interactionLock;
        if (canTriggerStory && tunedStation.magic) UpdateMagicStation();
        else
        {
            magicStationDriveDistance = 0;
            if (canTriggerStory && wrongStationHintAvailable && !didMagicConversation && wrongStationHintTimer == timeBeforeWrongStationHint) StartHintConversation();
        }
    }

    void UpdateMagicStation()
    {
        if (!didMagicConversation)
        {
            didMagicConversation = true;
            // A search would go on during the conversation, which asks the player to stay with this station.
            seeking = false;
            SnapFrequency(tunedStation.frequency);
            StopForConversation(vexelStationConversation, "end-magic-station-conversation");
        }
        magicStationDriveDistance += OverworldTruck.main.odometerThisFrame;
        if (magicStationDriveDistance < magicStationDistanceToWarp) return;
        warping = true;
        Marker.main.Lock();
        Actor.suppressAll = true;
        StartCoroutine(TimeUtils.Delay(() => SceneChangeManager.TravelToScene(MagicStationScene), 1));
    }

    void StartHintConversation()
    {
        DebugManager.Log("doing wrong station conversation");
        wrongStationHintAvailable = false;
        StopForConversation(wrongStationConversation, "end-station-hint-conversation");
    }

    /// <summary>Stops the truck for a conversation about the radio.</summary>
    static void StopForConversation(TextAsset conversation, string endEvent)
    {
        EventManager.TriggerEvent("actor-lock");
        Actor.suppressAll = true;
        Marker.main.Lock();
        OverworldTruck.main.agent.ClearPath();
        // A conversation that could not start would never raise this event, and the truck would stay locked.
        if (!DialogManager.main.Conversation(conversation).Exists()) EventManager.TriggerEvent(endEvent);
    }

    static void ReleaseTruck()
    {
        Actor.suppressAll = false;
        Marker.main.Unlock(false);
        EventManager.TriggerEvent("actor-release");
    }
}
