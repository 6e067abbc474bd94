namespace Clv;

/// <summary>The gas station, where the story begins. Shows it at dusk or at night, and changes light and camera between the surface and the basement.</summary>
[Order(50)]
public partial class GasStation : VexelBehavior
{
    const string DuskClip = "GasStationDusk", NightClip = "GasStationNight";
    /// <summary>Below this height, in metres, the player character is in the basement.</summary>
    const float BasementHeight = -1;

    [Singleton] public static GasStation main;

    /// <summary>Only apply in debug mode.</summary>
    public bool debugSkipIntro, debugNight;
    /// <summary>Power in the basement, 0 to 1. Animated by a clip.</summary>
    public float power;
    public Switchable powerSwitch, dialog;

    public GasStationTraffic traffic;
    public GasStationTruck truck;
    public GasStationJoseph joseph;
    public GasStationCameraRig view;
    /// <summary>Both ends of the stairs, and where the player character arrives.</summary>
    public Node entrance, staircase, waypointEntrance, waypointBasement;
    public bool actThree;

    public bool isDusk => GameStateManager.main.currentAct == GameStateManager.Act.ActOne && !GameStateManager.CheckCondition("reset-circuit-breaker");
    public bool isNight => !isDusk || actThree || DebugManager.Debug && debugNight;

    string TimeOfDayClip => isNight ? NightClip : DuskClip;

    public static bool IsInBasement => Marker.main.followerPosition.Y < BasementHeight;

    protected override void Start()
    {
        actThree = GameStateManager.main.currentAct == GameStateManager.Act.ActThree;
        EventManager.AddEventListener("scene-intro-animation-start", InputManager.Lock);
        EventManager.AddEventListener("scene-intro-animation-complete", InputManager.Release);
        bool skipArrival = !actThree && GameStateManager.CheckCondition("one:lamp-given") || DebugManager.Debug && debugSkipIntro;
        if (skipArrival)
            StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("joseph-hands-light-to-ravida,scene-intro-animation-complete,enable-input")));
        // In both cases, the player already knows the way to the basement.
        if (isNight || skipArrival) EntranceGlowOn();
        if (isNight) BeginAtNight();
        else BeginAtDusk(skipArrival);
        EventManager.AddEventListener("reset-circuit-breaker", OnBreakerReset);
        EventManager.AddEventListener("indicate-basement-door", EntranceGlowOn);
    }

    void BeginAtNight()
    {
        EventManager.TriggerEvent("enable-input");
        truck.End();
        ApplyTimeOfDay();
        PowerOn();
        TvOff();
    }

    void BeginAtDusk(bool skipArrival)
    {
        GameStateManager.SetGameVar("act-one-started", true);
        GameStateManager.Save();
        EventManager.TriggerEvent("disable-input");
        if (skipArrival) truck.End();
        else view.SkyToSurface();
        ApplyTimeOfDay();
        Actor.suppressAll = true;
        EventManager.AddEventListener("scene-intro-animation-complete", () =>
        {
            Actor.suppressAll = false;
            EventManager.TriggerEvent("enable-input");
        });
    }

    void OnBreakerReset()
    {
        GameStateManager.SetGameVar("reset-circuit-breaker", true);
        GasStationRavida.main.OrNull()?.LampOff();
        Actor.suppressAll = false;
        PowerOn();
    }

    // ---- script methods

    public void PowerOn() => powerSwitch.On();
    public void PowerOff() => powerSwitch.Off();

    /// <summary>Lights up the people for a conversation. At night, the neon sign is bright enough.</summary>
    public void DialogOn()
    {
        if (myAnimation.IsPlayingClip(DuskClip)) dialog.On();
    }

    public void DialogOff() => dialog.Off();

    public void TvOn() => SetTvEnabled(true);
    public void TvOff() => SetTvEnabled(false);
    public void ComputerGlowOn() => computerGlowMultiplier = 1;
    public void ComputerGlowOff() => computerGlowMultiplier = 0;
    public void EntranceGlowOn() => entranceGlowTarget = 0.5f;
    public void EntranceGlowOff() => entranceGlowTarget = 0;
    public void EntranceGlowFocus() => entranceGlowMultiplier = 2;
    public void EntranceGlowBlur() => entranceGlowMultiplier = 1;
    public void TruckEnter() => truck.Enter();
    /// <summary>Scripts may call these, but <see cref="GasStationBarracade"/> opens the passage by itself.</summary>
    public void BarracadeOn() { }
    public void BarracadeOff() { }

    /// <summary>Includes the light and the sound that come from the television.</summary>
    void SetTvEnabled(bool isOn) => tv.enabled = tvAntenna.enabled = tvGlow.IsActive = isOn;

    // ---- levels

    /// <summary>Takes the player character from the surface to the basement or back. The light starts to change first.</summary>
    public IEnumerator<Wait> ChangeLevel(float descentDelay)
    {
        bool isGoingDown = !IsInBasement;
        Marker.main.Lock();
        Actor.suppressAll = true;
        EntranceGlowOff();
        EventManager.TriggerEvent(isGoingDown ? "companions-wait-with-joseph,enter-gas-station-basement" : "exit-gas-station-basement");
        var transition = StartCoroutine(PlayLevelTransition(isGoingDown, TimeOfDayClip));
        yield return Wait.Seconds(isGoingDown ? descentDelay : 3);
        Marker.main.manager.ClearMove();
        Marker.main.Warp(isGoingDown ? waypointBasement : waypointEntrance);
        view.cameraActor.SnapTargetToDestination();
        yield return transition;
        EntranceGlowOn();
        if (!isGoingDown) EventManager.TriggerEvent("companions-follow-ravida");
        else if (isDusk && joseph.lightGiven) GasStationRavida.main.LampOn();
        Actor.suppressAll = false;
        Marker.main.Unlock();
    }

    public void ToBasement() => StartCoroutine(PlayLevelTransition(true, TimeOfDayClip));
    public void ToSurface() => StartCoroutine(PlayLevelTransition(false, TimeOfDayClip));
    public void DuskToBasement() => StartCoroutine(PlayLevelTransition(true, DuskClip));
    public void NightToBasement() => StartCoroutine(PlayLevelTransition(true, NightClip));
    public void BasementToDusk() => StartCoroutine(PlayLevelTransition(false, DuskClip));
    public void BasementToNight() => StartCoroutine(PlayLevelTransition(false, NightClip));

    IEnumerator<Wait> PlayLevelTransition(bool isGoingDown, string timeOfDayClip)
    {
        if (isGoingDown) view.SurfaceToBasement();
        else view.BasementToSurface();
        UpdateTrafficLighting();
        var transitionClip = myAnimation.PlayFrom(timeOfDayClip + "Basement", isGoingDown ? 0.2f : -0.2f);
        do yield return null;
        while (transitionClip.NormalizedTime is > 0 and < 1);
        myAnimation.Play(isGoingDown ? "GasStationBasement" : timeOfDayClip);
    }

    void ApplyTimeOfDay()
    {
        myAnimation.Play(TimeOfDayClip);
        UpdateTrafficLighting();
    }

    void UpdateTrafficLighting()
    {
        if (isNight) traffic.NightLighting();
        else traffic.DuskLighting();
    }

    /// <summary>Skips the arrival and goes to the basement, for debugging.</summary>
    public void SkipToBasement()
    {
        GameStateManager.SetGameVar("met-joseph", true);
        truck.End();
        ApplyTimeOfDay();
        StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("joseph-hands-light-to-ravida,scene-intro-animation-complete")));
        StartCoroutine(ChangeLevel(2));
    }
}
