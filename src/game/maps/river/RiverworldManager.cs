namespace Clv;

/// <summary>Controls the journey down the river: the boat, the section of the journey, and the destination. Scripts call its methods by name.</summary>
[Order(-50)]
public partial class RiverworldManager : VexelBehavior
{
    [Singleton] public static RiverworldManager main;

    public bool debugMessages;
    /// <summary>Whether debug mode loads the river again instead of a scene ashore.</summary>
    public bool debugSkipScenes;
    public RiverworldBoat defaultBoat;
    public List<RiverworldState> states = [];
    public readonly Dictionary<string, RiverworldState> stateLookup = [];
    public List<RiverworldBoat> boats = [];
    public RiverworldBoat boat;
    public RiverworldState state;
    /// <summary>Names of the feature that the camera looks at if there is no destination, and of the boat's destination. Both are looked up again whenever the river changes its segments.</summary>
    public string featureName = "", destinationName = "";
    public RiverworldFeature feature;
    public RiverworldDestination destination;
    /// <summary>The destination at which the last visit to the river ended.</summary>
    public RiverworldDestination stop;
    /// <summary>Name of the feature that the boat was beside last.</summary>
    public string nearbyFeature = "";
    /// <summary>Whether the boat slows down if it would land before the end of a conversation.</summary>
    public bool dialogThrottle;
    public bool dialogClosePoll;
    /// <summary>How many seconds before the end of a conversation "conversation-closing" is raised.</summary>
    public float dialogCloseTime;

    protected override void Create()
    {
        boats = Stage.FindAll<RiverworldBoat>();
        foreach (var state in states) stateLookup[state.id] = state;
    }

    protected override void Start()
    {
        SetBoat(GameStateManager.GetGameVar("riverworld-boat").ToString());
        QueueState(GameStateManager.GetGameVar("riverworld-state").ToString());
        stop = GetDestination(GameStateManager.GetGameVar("riverworld-stop").ToString());
        boat.Configure();
        RiverworldCamera.main.OnMapLoaded();
    }

    public void SetBoat(string id)
    {
        boat = boats.FindLast(boat => boat.id == id) ?? defaultBoat;
        foreach (var other in boats.FindAll(other => other != boat && other.id != id))
        {
            other.NoLights();
            other.node.IsActive = false;
        }
        boat.node.IsActive = true;
        // The audio listener has to follow the boat, because the player moves no character here.
        if (AudioManager.main.Exists()) AudioManager.main.audioListenerTargetTransform = boat.node;
    }

    /// <summary>Starts a section of the journey at once. Segments that are already loaded stay as they are.</summary>
    public void QueueState(string id)
    {
        if (!stateLookup.TryGetValue(id, out var found)) return;
        LogDebug("QueueState: ", id);
        state = found;
        prefabCursor = 0;
        if (state.blocking != null) BlockingManager.main.QueueScript(state.blocking.Text);
        GameStateManager.SetGameVar("riverworld-state", id, true);
        if (!initialized) LoadFirstSegments();
        RefreshTargets(false);
    }

    public void SetFeature(string name)
    {
        LogDebug("SetFeature: ", name);
        featureName = name;
        feature = GetFeature(name);
    }

    public void SetDestination(string name)
    {
        LogDebug("SetDestination: ", name);
        destinationName = name;
        destination = GetDestination(name);
    }

    /// <summary>Looks up the feature and the destination again, which may be on a new segment. If no name is set, <paramref name="keepUnnamed"/> decides whether the current object stays.</summary>
    void RefreshTargets(bool keepUnnamed)
    {
        if (featureName != "" || !keepUnnamed) feature = GetFeature(featureName);
        if (destinationName != "" || !keepUnnamed) destination = GetDestination(destinationName);
    }

    public RiverworldBoat GetBoat(string id) => boats.Find(boat => boat.id == id);
    public void SetBoatSpeed(string factor) => SetBoatSpeed(Maths.ToFloat(factor));
    public void SetBoatSpeed(float factor) => boat.SetBoatSpeed(factor);
    public void EnableDialogThrottle() => dialogThrottle = true;
    public void DisableDialogThrottle() => dialogThrottle = false;

    // ---- scene changes

    public void LoadScene(string name)
    {
        if (destination.Exists()) GameStateManager.SetGameVar("riverworld-stop", destination.name, true);
        GameStateManager.Save();
        if (DebugManager.Debug && debugSkipScenes) SceneChangeManager.LoadScene("Riverworld", true);
        else SceneChangeManager.TravelToScene(name);
    }

    public void LoadSceneVignette(string name) => LoadScene(name);

    // ---- end of conversations

    public void SetDialogTrigger(string time) => SetDialogTrigger(Maths.ToFloat(time));

    /// <summary>Raises "conversation-closing" this many seconds before the conversation ends, or at once if there is none.</summary>
    public void SetDialogTrigger(float time)
    {
        dialogCloseTime = time;
        dialogClosePoll = true;
    }

    protected override void Update()
    {
        UpdateNearbyFeature();
        if (!dialogClosePoll) return;
        float remainingTime = DialogManager.main.GuessRemainingTime();
        if (DialogManager.main.dialogRunning && !(remainingTime >= 0 && remainingTime < dialogCloseTime)) return;
        dialogClosePoll = false;
        EventManager.TriggerEvent("conversation-closing");
    }

    /// <summary>Stores the feature beside the boat in "temp:beside". Scripts wait for that, so that no character talks about something before it is in sight.</summary>
    void UpdateNearbyFeature()
    {
        if (FindFeatureBesideBoat() is not { } nearest || nearest.name == nearbyFeature) return;
        nearbyFeature = nearest.name;
        GameStateManager.SetGameVar("temp:beside", nearbyFeature);
    }

    void LogDebug(string message, string name)
    {
        if (debugMessages && DebugManager.Debug) DebugManager.Log(message + name);
    }
}
