namespace Clv;

/// <summary>Leads down the river: which boat one is on, which part of the journey has begun, and where it ends. Scripts call it by name.</summary>
[Order(-50)]
public partial class RiverworldManager : VexelBehavior
{
    [Singleton] public static RiverworldManager main;

    public bool debugMessages;
    /// <summary>In debug mode: instead of going ashore one comes back at once.</summary>
    public bool debugSkipScenes;
    public RiverworldBoat defaultBoat;
    public List<RiverworldState> states = [];
    public readonly Dictionary<string, RiverworldState> stateLookup = [];
    public List<RiverworldBoat> boats = [];
    public RiverworldBoat boat;
    public RiverworldState state;
    /// <summary>What the camera looks at, and where the boat is going. A name outlasts the stretches: what it means is looked up again in each new one.</summary>
    public string featureName = "", destinationName = "";
    public RiverworldFeature feature;
    public RiverworldDestination destination;
    /// <summary>Where the last visit ended.</summary>
    public RiverworldDestination stop;
    /// <summary>The name of what has last come beside the boat.</summary>
    public string nearbyFeature = "";
    /// <summary>The boat takes as long as people talk.</summary>
    public bool dialogThrottle;
    public bool dialogClosePoll;
    public float dialogCloseTime;

    protected override void Create()
    {
        boats = Stage.All<RiverworldBoat>();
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
            other.node.Active = false;
        }
        boat.node.Active = true;
        // Nobody on board is the player.
        if (AudioManager.main.Exists()) AudioManager.main.audioListenerTargetTransform = boat.node;
    }

    /// <summary>Begins a part of the journey. What is in sight stays as it is.</summary>
    public void QueueState(string id)
    {
        if (!stateLookup.TryGetValue(id, out var found)) return;
        Tell("QueueState: ", id);
        state = found;
        prefabCursor = 0;
        if (state.blocking != null) BlockingManager.main.QueueScript(state.blocking.text);
        GameStateManager.SetGameVar("riverworld-state", id, true);
        if (!initialized) BuildWindow();
        LookAgain(false);
    }

    public void SetFeature(string name)
    {
        Tell("SetFeature: ", name);
        featureName = name;
        feature = GetFeature(name);
    }

    public void SetDestination(string name)
    {
        Tell("SetDestination: ", name);
        destinationName = name;
        destination = GetDestination(name);
    }

    /// <summary>New stretches may have what is being looked for. A name that was never given leaves things as they are, or clears them.</summary>
    void LookAgain(bool keepNameless)
    {
        if (featureName != "" || !keepNameless) feature = GetFeature(featureName);
        if (destinationName != "" || !keepNameless) destination = GetDestination(destinationName);
    }

    public RiverworldBoat GetBoat(string id) => boats.Find(boat => boat.id == id);
    public void SetBoatSpeed(string factor) => SetBoatSpeed(Maths.ToFloat(factor));
    public void SetBoatSpeed(float factor) => boat.SetBoatSpeed(factor);
    public void EnableDialogThrottle() => dialogThrottle = true;
    public void DisableDialogThrottle() => dialogThrottle = false;

    // ---- ashore

    public void LoadScene(string name)
    {
        if (destination.Exists()) GameStateManager.SetGameVar("riverworld-stop", destination.name, true);
        GameStateManager.Save();
        if (DebugManager.Debug && debugSkipScenes) SceneChangeManager.LoadScene("Riverworld", true);
        else SceneChangeManager.TravelToScene(name);
    }

    public void LoadSceneVignette(string name) => LoadScene(name);

    // ---- the end of a talk, announced

    public void SetDialogTrigger(string time) => SetDialogTrigger(Maths.ToFloat(time));

    /// <summary>Raises "conversation-closing" that many seconds before the last word, or at once when nobody talks.</summary>
    public void SetDialogTrigger(float time)
    {
        dialogCloseTime = time;
        dialogClosePoll = true;
    }

    protected override void Update()
    {
        LookAside();
        if (!dialogClosePoll) return;
        float left = DialogManager.main.GuessRemainingTime();
        if (DialogManager.main.dialogRunning && !(left >= 0 && left < dialogCloseTime)) return;
        dialogClosePoll = false;
        EventManager.TriggerEvent("conversation-closing");
    }

    /// <summary>Nobody talks of a place before it is there: scripts wait for "temp:beside".</summary>
    void LookAside()
    {
        if (GetSight() is not { } sight || sight.name == nearbyFeature) return;
        nearbyFeature = sight.name;
        GameStateManager.SetGameVar("temp:beside", nearbyFeature);
    }

    void Tell(string what, string name)
    {
        if (debugMessages && DebugManager.Debug) DebugManager.Log(what + name);
    }
}
