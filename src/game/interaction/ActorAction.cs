namespace Clv;

/// <summary>Something that an actor offers. Once chosen it leads the player and the camera into place, does its work, and gives everything back.</summary>
public partial class ActorAction : VexelBehavior, IPrioritized
{
    public static float defaultMinDuration = 0.5f;
    /// <summary>Where the player is led without a marker, a location leads its own player to the place and then calls back.</summary>
    public static Action<Node, Action> movePlayerTo;

    /// <summary>Its name; the symbol when there is none.</summary>
    public string action = "";
    public string condition = "";
    public string symbol = "";
    /// <summary>The gamepad goes to the highest first.</summary>
    public float priority { get; set; }
    /// <summary>Seconds after which the work begins, however far the player has come; 0 waits for ever.</summary>
    public float panicTimeout = 10;
    /// <summary>Where the player shall stand; nodes below it are places as good.</summary>
    public Node playerPosition;
    public Node pointOfInterest;
    public CameraControl cameraControl;
    /// <summary>The player turns to the actor.</summary>
    public bool movePlayer;
    /// <summary>The player walks to the place.</summary>
    public bool moveInFront;
    /// <summary>The work does not wait for the camera.</summary>
    public bool cameraAsync = true;
    /// <summary>The rig says how long the camera takes.</summary>
    public bool autoBlend = true;
    public float blendDuration;
    /// <summary>Below 0 the usual.</summary>
    public float minDuration = -1;
    public string lockEvent = "", releaseEvent = "";
    /// <summary>Scripts for the beginning and the end.</summary>
    public string lockBlocking = "", releaseBlocking = "";
    public bool debugIgnoreConditions;
    public bool saveOnRelease;
    /// <summary>The player may walk on, and ends the action by it.</summary>
    public bool allowMarker;
    /// <summary>Holds the action before its next step.</summary>
    public bool pause;

    public Actor actor;
    public bool playerReady, cameraReady;
    protected CharacterManager manager;

    enum Phase { Idle, Locking, Working, Releasing }

    Phase phase;
    Coroutine step;

    public float minDurationOrDefault => minDuration >= 0 ? minDuration : defaultMinDuration;

    public virtual bool IsActive => DebugManager.Debug && debugIgnoreConditions || GameStateManager.CheckCondition(condition, true);

    protected override void Create()
    {
        actor = Get<Actor>();
        if (action == "") action = symbol;
    }

    // ---- what kinds of actions do

    public virtual void OnActionStart() { }
    /// <summary>Player and camera are in place.</summary>
    public virtual void OnActionReady() { }
    public virtual void OnActionEnd() { }
    /// <summary>Any action of this actor has ended.</summary>
    public virtual void OnActionRelease() { }
    public virtual float OnLock_WaitFor(float duration) => duration;
    public virtual float OnRelease_WaitFor(float duration) => duration;
    public virtual void OnRelease_Immediate() { }

    // ---- in

    /// <summary>The actor has chosen it: from here on it runs, until the actor is told otherwise, whatever its kind makes of <see cref="Lock"/>.</summary>
    internal void Chosen()
    {
        step?.Stop();
        phase = Phase.Locking;
        enabled = true;
        try
        {
            Lock();
        }
        catch
        {
            ReleaseImmediate();
            throw;
        }
    }

    /// <summary>Takes the player and the camera. A kind that does it in its own way ends with <see cref="StartAction"/>.</summary>
    public virtual void Lock()
    {
        if (panicTimeout > 0) ActorManager.main.OrNull()?.GetReadyToPanic(this, panicTimeout);
        EventManager.TriggerEvent(lockEvent);
        RunScript(lockBlocking);
        playerReady = cameraReady = false;
        if (Marker.main.Exists()) TakePlayer();
        else if (movePlayerTo != null && movePlayer && playerPosition.Exists()) movePlayerTo(playerPosition, OnPlayerMoved);
        else playerReady = true;
        StartAction();
    }

    protected void StartAction()
    {
        step = StartCoroutine(OnLock());
        OnActionStart();
    }

    public virtual IEnumerator<Wait> OnLock()
    {
        yield return new WaitForUnpause();
        yield return new PausableWaitForSeconds(OnLock_WaitFor(BlendCamera(1)));
        while (pause) yield return null;
        cameraReady = true;
    }

    /// <summary>Brings the action's view in or out, and says how long the action waits for it.</summary>
    float BlendCamera(float weight)
    {
        if (!cameraControl.Exists() || CameraRig.main is not { } rig) return minDurationOrDefault;
        float duration = blendDuration;
        if (autoBlend) duration = rig.Blend(cameraControl.name, weight);
        else rig.Blend(cameraControl.name, weight, duration);
        return cameraAsync ? minDurationOrDefault : duration;
    }

    protected override void Update()
    {
        if (simpleMove && Marker.main.remainingDistance < 0.01f)
        {
            simpleMove = false;
            playerReady = true;
        }
        Dispatch();
    }

    public virtual void Dispatch()
    {
        if (cameraReady && playerReady && !GameStateManager.paused) Begin();
    }

    /// <summary>Once, whoever gets there first: the player or the rescue.</summary>
    void Begin()
    {
        if (phase != Phase.Locking) return;
        phase = Phase.Working;
        ActorManager.main.OrNull()?.DontPanic(this);
        try
        {
            OnActionReady();
        }
        catch
        {
            // Work that fails must not keep the player.
            Release();
            throw;
        }
    }

    /// <summary>The player has not arrived in time: puts things in place and begins.</summary>
    public void Panic()
    {
        DebugManager.Log(() => name + ": panic.", DebugMask.Interaction);
        if (Marker.main.Exists()) PlacePlayer();
        playerReady = true;
        Begin();
    }

    // ---- out

    /// <summary>Ends the action, unless it is not running or ending already.</summary>
    public virtual void Release()
    {
        if (phase is not (Phase.Locking or Phase.Working)) return;
        End(Phase.Releasing);
        step = StartCoroutine(OnRelease());
    }

    public virtual IEnumerator<Wait> OnRelease()
    {
        yield return new WaitForUnpause();
        yield return new PausableWaitForSeconds(OnRelease_WaitFor(BlendCamera(0)));
        while (pause) yield return null;
        phase = Phase.Idle;
        GiveBack();
        if (saveOnRelease) GameStateManager.Save();
    }

    /// <summary>Ends the action without any wait.</summary>
    public virtual void ReleaseImmediate()
    {
        if (phase == Phase.Idle) return;
        End(Phase.Idle);
        if (cameraControl.Exists() && CameraRig.main is { } rig) rig.Deactivate(cameraControl.name);
        OnRelease_Immediate();
        GiveBack();
    }

    void End(Phase next)
    {
        phase = next;
        step?.Stop();
        playerReady = cameraReady = simpleMove = false;
        StopListening();
        ActorManager.main.OrNull()?.DontPanic(this);
    }

    void GiveBack()
    {
        ReleasePlayer();
        OnActionEnd();
        actor.Release();
        EventManager.TriggerEvent(releaseEvent);
        RunScript(releaseBlocking);
        manager = null;
    }

    /// <summary>The actor is done with it, whoever has said so.</summary>
    internal void Released()
    {
        if (phase != Phase.Idle) End(Phase.Idle);
        ReleasePlayer();
        enabled = false;
    }

    static void RunScript(string script)
    {
        if (!string.IsNullOrEmpty(script)) BlockingManager.main.QueueScript(script);
    }
}
