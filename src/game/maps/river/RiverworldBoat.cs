namespace Clv;

/// <summary>A boat that nobody steers: it makes for the next landing, and takes its time if people on board are talking.</summary>
public partial class RiverworldBoat : VexelBehavior
{
    const float Coasting = 4, LimitSmoothing = 3;

    public string id = "";
    /// <summary>The river goes on with this boat; the others are only met.</summary>
    public bool updateForLocation = true;
    /// <summary>Of the river, a second.</summary>
    public float acceleration = 0.002f, maxSpeed = 0.0125f;
    /// <summary>Metres to the right of the middle of the way.</summary>
    public float pathOffset;
    /// <summary>Seconds between the last word and a landing.</summary>
    public float minDialogPadding = 1;
    /// <summary>Seconds of the way that are left when the talk should be over.</summary>
    public float destinationLeadTime = 1;
    public bool movingOnStart;

    public float location, locationVelocity;
    /// <summary>Holds the boat where it is, while it goes on rocking.</summary>
    public bool pause;
    public bool stop;
    public float stopLocation;
    public float maxSpeedThrottle, maxSpeedFinal, maxSpeedFactor = 1, maxSpeedVelocity;
    public bool reachedEndpoint;
    public float dialogTimeout;
    bool stoppedByMenu;

    static RiverworldManager River => RiverworldManager.main;
    /// <summary>Boats that one only meets have landings of their own, out of sight.</summary>
    RiverworldDestination Landing => River.boat == this ? River.destination.OrNull() : null;

    protected override void Start()
    {
        Place(River.GetTransformAt(0));
        wakeRenderers = wake.OrNull()?.GetAllInChildren<Renderer>() ?? [];
        maxSpeedThrottle = maxSpeedFinal = maxSpeed;
        if (!movingOnStart) return;
        locationVelocity = maxSpeed;
        wakeAmp = wakeVelocity = normalizedSpeedVelocity = 1;
    }

    /// <summary>Begins where the last visit to the river ended.</summary>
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

    /// <summary>Comes to rest, until somebody says <see cref="Go"/>.</summary>
    public void Stop()
    {
        stoppedByMenu = false;
        Halt();
    }

    void Halt()
    {
        stop = true;
        stopLocation = location + locationVelocity * Coasting;
    }

    public void Go() => stop = stoppedByMenu = false;
    public void SetBoatSpeed(float factor) => maxSpeedFactor = factor;

    public void NoLights()
    {
        foreach (var light in node.GetAllInChildren<Light>()) light.enabled = false;
    }

    protected override void Update()
    {
        Pace();
        WaitForMenu();
        if (!pause) Drive();
        Rock();
        var here = updateForLocation ? River.UpdateForLocation(location) : River.GetTransformAt(location);
        Place(here);
        if (wake.Exists()) TrailWake();
    }

    /// <summary>The landing is to be reached soon after the last word.</summary>
    void Pace()
    {
        if (DialogManager.main.dialogRunning) dialogTimeout = minDialogPadding;
        dialogTimeout = TimeUtils.CountDown(dialogTimeout);
        var landing = River.dialogThrottle ? Landing : null;
        float left = landing == null ? 0 : DialogManager.main.GuessRemainingTime();
        if (left > 0)
        {
            float way = landing.GetAbsoluteLocation() - location;
            maxSpeedThrottle = Math.Clamp(MathF.Abs(way - destinationLeadTime * maxSpeedThrottle) / left, 0, maxSpeed);
        }
        else maxSpeedThrottle = maxSpeed;
        maxSpeedFinal = Maths.DampedSpring(maxSpeedFinal, maxSpeedThrottle * maxSpeedFactor, ref maxSpeedVelocity, LimitSmoothing);
    }

    void WaitForMenu()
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

    void Place(Node way) => node.SetPositionAndRotation(way.Position + way.Right * pathOffset, way.Rotation);
}
