namespace Clv;

/// <summary>An action of an <see cref="Actor"/>. It moves the player character and the camera into place, does its work and releases both.</summary>
public partial class ActorAction : VexelBehavior, IPrioritized
{
    public static float defaultMinDuration = 0.5f;
    /// <summary>For scenes without a marker: moves the player character to a node and then calls back. Set by the location.</summary>
    public static Action<Node, Action> MovePlayerTo;

    /// <summary>Name of the action. The symbol if empty.</summary>
    public string action = "";
    public string condition = "";
    public string symbol = "";
    /// <summary>The gamepad selects the action with the highest priority first.</summary>
    public float priority { get; set; }
    /// <summary>Time in seconds after which the action starts even if the player character or the camera is not in place yet. 0 waits without limit.</summary>
    public float panicTimeout = 10;
    /// <summary>Where the player character has to stand during the action. All nodes below it are alternatives.</summary>
    public Node playerPosition;
    public Node pointOfInterest;
    public CameraControl cameraControl;
    /// <summary>Moves or turns the player character before the action.</summary>
    public bool movePlayer;
    /// <summary>With <see cref="movePlayer"/>, the player character moves to <see cref="playerPosition"/> instead of only turning towards <see cref="pointOfInterest"/> or, if it is not set, the actor.</summary>
    public bool moveInFront;
    /// <summary>Starts the action without waiting for the camera.</summary>
    public bool cameraAsync = true;
    /// <summary>The camera rig determines the duration of the blend.</summary>
    public bool autoBlend = true;
    public float blendDuration;
    /// <summary>Time before the action and after it in seconds, negative for the default. Actions that wait for the camera wait for its blend instead, except after a conversation.</summary>
    public float minDuration = -1;
    public string lockEvent = "", releaseEvent = "";
    /// <summary>Scripts that run at the start and at the end.</summary>
    public string lockBlocking = "", releaseBlocking = "";
    public bool debugIgnoreConditions;
    public bool saveOnRelease;
    /// <summary>Lets the player move the player character, which ends the action.</summary>
    public bool allowMarker;
    /// <summary>Delays the next phase of the action.</summary>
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

    // ---- methods for each type of action

    public virtual void OnActionStart() { }
    /// <summary>Called when the player character and, unless <see cref="cameraAsync"/> is set, the camera are in place, or after <see cref="panicTimeout"/>.</summary>
    public virtual void OnActionReady() { }
    public virtual void OnActionEnd() { }
    /// <summary>Called when any action of this actor has ended.</summary>
    public virtual void OnActionRelease() { }
    public virtual float OnLock_WaitFor(float duration) => duration;
    public virtual float OnRelease_WaitFor(float duration) => duration;
    public virtual void OnRelease_Immediate() { }

    // ---- start

    /// <summary>Starts the action. It is active from here until the actor releases it, even if <see cref="Lock"/> is overridden.</summary>
    internal void Activate()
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

    /// <summary>Takes control of the player character and the camera. Overrides must call the base method or <see cref="StartAction"/>.</summary>
    public virtual void Lock()
    {
        if (panicTimeout > 0) ActorManager.main.OrNull()?.GetReadyToPanic(this, panicTimeout);
        EventManager.TriggerEventSafely(lockEvent);
        RunScript(lockBlocking);
        playerReady = cameraReady = false;
        if (Marker.main.Exists()) TakeControlOfPlayer();
        else if (MovePlayerTo != null && movePlayer && playerPosition.Exists()) MovePlayerTo(playerPosition, OnPlayerMoved);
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

    /// <summary>Blends the action's camera view in or out. Returns how long the action waits, in seconds.</summary>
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
        if (cameraReady && playerReady && !GameStateManager.paused) StartWork();
    }

    /// <summary>Runs only once, although both the player character's arrival and the timeout call it.</summary>
    void StartWork()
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
            // An action that fails must release the player character.
            Release();
            throw;
        }
    }

    /// <summary>Called if the action does not start in time: moves the player character into place at once and starts the action.</summary>
    public void Panic()
    {
        DebugManager.Log(() => name + ": panic.", DebugMask.Interaction);
        if (Marker.main.Exists()) SnapPlayerIntoPlace();
        playerReady = true;
        StartWork();
    }

    // ---- end

    /// <summary>Ends the action, unless it has not started or is already ending.</summary>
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
        FinishRelease();
        if (saveOnRelease) GameStateManager.Save();
    }

    /// <summary>Ends the action without waiting.</summary>
    public virtual void ReleaseImmediate()
    {
        if (phase == Phase.Idle) return;
        End(Phase.Idle);
        if (cameraControl.Exists() && CameraRig.main is { } rig) rig.Deactivate(cameraControl.name);
        OnRelease_Immediate();
        FinishRelease();
    }

    void End(Phase next)
    {
        phase = next;
        step?.Stop();
        playerReady = cameraReady = simpleMove = false;
        StopListening();
        ActorManager.main.OrNull()?.DontPanic(this);
    }

    void FinishRelease()
    {
        ReleasePlayer();
        OnActionEnd();
        actor.Release();
        EventManager.TriggerEventSafely(releaseEvent);
        RunScript(releaseBlocking);
        manager = null;
    }

    /// <summary>Called by the actor when the action is over, whatever has ended it.</summary>
    internal void Deactivate()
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
