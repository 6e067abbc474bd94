namespace Clv;

/// <summary>A boat that follows the river. The player's boat stops at landings, and can slow down so that a conversation on board ends first.</summary>
public partial class RiverworldBoat : VexelBehavior
{
    /// <summary>Distance that a stopping boat travels, in seconds at its current speed, and smoothing time of the speed limit in seconds.</summary>
    const float CoastingDuration = 4, LimitSmoothTime = 3;

    public string id = "";
    /// <summary>Whether the river is extended around this boat. False for boats that the player only meets.</summary>
    public bool updateForLocation = true;
    /// <summary>In the unit of <see cref="location"/>: per second squared, and per second.</summary>
    public float acceleration = 0.002f, maxSpeed = 0.0125f;
    /// <summary>Metres to the right of the path.</summary>
    public float pathOffset;
    /// <summary>Minimum time between the end of a conversation and a landing, in seconds.</summary>
    public float minDialogPadding = 1;
    /// <summary>Remaining travel time when a conversation ends, in seconds.</summary>
    public float destinationLeadTime = 1;
    public bool movingOnStart;

    public float location, locationVelocity;
    /// <summary>Whether the boat stops on its path. It still rocks.</summary>
    public bool pause;
    public bool stop;
    public float stopLocation;
    public float maxSpeedThrottle, maxSpeedFinal, maxSpeedFactor = 1, maxSpeedVelocity;
    public bool reachedEndpoint;
    public float dialogTimeout;
    bool stoppedByMenu;

    static RiverworldManager River => RiverworldManager.main;
    /// <summary>The destination of the player's boat. Other boats don't land.</summary>
    RiverworldDestination Landing => River.boat == this ? River.destination.OrNull() : null;

    protected override void Start()
    {
        PlaceOnPath(River.GetTransformAt(0));
        wakeRenderers = wake.OrNull()?.GetAllInChildren<Renderer>() ?? [];
        maxSpeedThrottle = maxSpeedFinal = maxSpeed;
        if (!movingOnStart) return;
        locationVelocity = maxSpeed;
        wakeAmp = wakeVelocity = normalizedSpeedVelocity = 1;
    }

    /// <summary>Starts where the last visit to the river ended.</summary>
    public virtual void Configure() => SetLocation(GameStateManager.GetGameVar("riverworld-stop").ToString());

    public void SetLocation(string name)
    {
        if (River.GetDestination(name) is { } destination) SetLocation(destination.GetAbsoluteLocation());
    }

    public void SetLocation(float l)
    {
        location = l;
        locationVelocity = 0;
    }

    /// <summary>Stops the boat until <see cref="Go"/> is called.</summary>
    public void Stop()
    {
        stoppedByMenu = false;
        Halt();
    }

    void Halt()
    {
        stop = true;
        stopLocation = location + locationVelocity * CoastingDuration;
    }

    public void Go() => stop = stoppedByMenu = false;
    public void SetBoatSpeed(float factor) => maxSpeedFactor = factor;

    public void NoLights()
    {
        foreach (var light in node.GetAllInChildren<Light>()) light.enabled = false;
    }

    protected override void Update()
    {
        UpdateSpeedLimit();
        StopWhilePaused();
        if (!pause) Drive();
        UpdateRocking();
        var pathNode = updateForLocation ? River.UpdateForLocation(location) : River.GetTransformAt(location);
        PlaceOnPath(pathNode);
        if (wake.Exists()) UpdateWake();
    }

    /// <summary>Limits the speed so that the boat lands soon after the end of a conversation.</summary>
    void UpdateSpeedLimit()
    {
        if (DialogManager.main.dialogRunning) dialogTimeout = minDialogPadding;
        dialogTimeout = TimeUtils.CountDown(dialogTimeout);
        var landing = River.dialogThrottle ? Landing : null;
        float remainingTime = landing == null ? 0 : DialogManager.main.GuessRemainingTime();
        if (remainingTime > 0)
        {
            float distance = landing.GetAbsoluteLocation() - location;
            maxSpeedThrottle = Math.Clamp(MathF.Abs(distance - destinationLeadTime * maxSpeedThrottle) / remainingTime, 0, maxSpeed);
        }
        else maxSpeedThrottle = maxSpeed;
        maxSpeedFinal = Maths.DampedSpring(maxSpeedFinal, maxSpeedThrottle * maxSpeedFactor, ref maxSpeedVelocity, LimitSmoothTime);
    }

    void StopWhilePaused()
    {
        if (GameStateManager.paused && !stop)
        {
            Halt();
            stoppedByMenu = true;
        }
        else if (!GameStateManager.paused && stoppedByMenu) Go();
        if (!DebugManager.Debug || !InputHelp.GetKeyDown(Key.P)) return;
        if (stop) Go();
        else Stop();
    }

    void Drive()
    {
        var landing = Landing;
        float target = stop ? stopLocation : landing?.GetAbsoluteLocation() ?? location + 1;
        if (!stop && landing == null) reachedEndpoint = false;
        location = Maths.AccelerateTowards(location, target, ref locationVelocity, acceleration, maxSpeedFinal);
        if (stop || reachedEndpoint || dialogTimeout > 0 || !Maths.Approximately(location, target)) return;
        reachedEndpoint = true;
        EventManager.TriggerEvent("boat-stop");
    }

    void PlaceOnPath(Node pathNode) => node.SetPositionAndRotation(pathNode.Position + pathNode.Right * pathOffset, pathNode.Rotation);
}
