namespace Clv;

/// <summary>The first place of the story: decides at the start whether it is dusk or night, and leads the light from one level and hour to the next.</summary>
[Order(50)]
public partial class GasStation : VexelBehavior
{
    public static GasStation main;

    /// <summary>Only while debug mode is on.</summary>
    public bool debugSkipIntro, debugNight;
    /// <summary>Of the basement: 0 dark, 1 powered. A clip writes it.</summary>
    public float power;

    public readonly Noise1 noise1 = new(1024), noise2 = new(1024), noise3 = Waves.UpAndDown();
    public GasStationTraffic traffic;
    public GasStationTruck truck;
    public GasStationJoseph joseph;
    /// <summary>0 off, 0.5 on.</summary>
    public float entranceGlowTarget;
    public float entranceGlowMultiplier = 1, computerGlowMultiplier;
    public bool actThree;
    /// <summary>Somebody walks from one level to the other: until the light has arrived, nobody leads him elsewhere.</summary>
    bool isPassing;

    ClipState dusk, night, dialog, powering;

    public bool isDusk => GameStateManager.main.currentAct == GameStateManager.Act.ActOne && !GameStateManager.CheckCondition("reset-circuit-breaker", false);
    public bool isNight => !isDusk || actThree || DebugManager.Debug && debugNight;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
        traffic = Find("/GasStationTraffic").Get<GasStationTraffic>();
        truck = Find("/GasStationTruck").Get<GasStationTruck>();
        joseph = Find("/GasStationJoseph").Get<GasStationJoseph>();
        dusk = myAnimation["GasStationDusk"];
        night = myAnimation["GasStationNight"];
        dialog = myAnimation["GasStationDialog"];
        powering = myAnimation["GasStationPower"];
        powering.layer = 1;
        FindScenery();
    }

    protected override void Start()
    {
        actThree = GameStateManager.main.currentAct == GameStateManager.Act.ActThree;
        EventManager.AddEventListener("scene-intro-animation-start", InputManager.Lock);
        EventManager.AddEventListener("scene-intro-animation-complete", InputManager.Release);
        bool skipArrival = !actThree && GameStateManager.CheckCondition("one:lamp-given", false) || DebugManager.Debug && debugSkipIntro;
        if (skipArrival) Run(TimeUtils.DelayOneFrame(SkipArrival));
        if (isNight) BeginAtNight();
        else BeginAtDusk(skipArrival);
        EventManager.AddEventListener("reset-circuit-breaker", OnBreakerReset);
        EventManager.AddEventListener("indicate-basement-door", EntranceGlowOn);
    }

    static void SkipArrival()
    {
        EventManager.TriggerEvent("joseph-hands-light-to-ravida");
        EventManager.TriggerEvent("scene-intro-animation-complete");
        EventManager.TriggerEvent("enable-input");
    }

    void BeginAtNight()
    {
        EventManager.TriggerEvent("enable-input");
        truck.End();
        ShowAsArrived("GasStationNight");
        traffic.NightLighting();
        PowerOn();
        TvOff();
    }

    void BeginAtDusk(bool skipArrival)
    {
        GameStateManager.SetGameVar("act-one-started", "true", true);
        GameStateManager.Save();
        EventManager.TriggerEvent("disable-input");
        if (skipArrival) truck.End();
        else GasStationCameraRig.main.SkyToSurface();
        ShowAsArrived("GasStationDusk");
        traffic.DuskLighting();
        Actor.suppressAll = true;
        EventManager.AddEventListener("scene-intro-animation-complete", () =>
        {
            Actor.suppressAll = false;
            EventManager.TriggerEvent("enable-input");
        });
    }

    void ShowAsArrived(string clip)
    {
        myAnimation[clip].normalizedTime = 1;
        myAnimation.Play(clip);
    }

    void OnBreakerReset()
    {
        GameStateManager.SetGameVar("reset-circuit-breaker", "true", true);
        GasStationRavida.main.Alive()?.LampOff();
        Actor.suppressAll = false;
        PowerOn();
    }

    // ---- power, talk and television

    public void PowerOn() => powering.Run(0.2f);
    public void PowerOff() => powering.Run(-2);
    public void OnPowerStart() => powering.enabled &= powering.speed >= 0;
    public void OnPowerEnd() => powering.enabled &= powering.speed <= 0;

    public void DialogOn()
    {
        if (dusk.enabled) dialog.Run(0.5f);
    }

    public void DialogOff()
    {
        if (dusk.enabled) dialog.Run(-0.5f);
    }

    public void OnDialogStart() => dialog.enabled &= dialog.speed >= 0;
    public void OnDialogEnd() => dialog.enabled &= dialog.speed <= 0;

    public void TvOn() => SwitchTv(true);
    public void TvOff() => SwitchTv(false);
    public void ComputerGlowOn() => computerGlowMultiplier = 1;
    public void ComputerGlowOff() => computerGlowMultiplier = 0;
    public void EntranceGlowOn() => entranceGlowTarget = 0.5f;
    public void EntranceGlowOff() => entranceGlowTarget = 0;
    public void EntranceGlowFocus() => entranceGlowMultiplier = 2;
    public void EntranceGlowBlur() => entranceGlowMultiplier = 1;
    public void TruckEnter() => truck.Enter();
    public void BarracadeOn() { }
    public void BarracadeOff() { }

    /// <summary>What it throws into the room, and says, goes with it.</summary>
    void SwitchTv(bool on) => tv.enabled = tvAntenna.enabled = tvShine.Active = on;

    // ---- between the levels

    public void ToBasement() => Descend(isNight ? "GasStationNightBasement" : "GasStationDuskBasement");
    public void ToSurface() => Ascend(isNight ? "GasStationNightBasement" : "GasStationDuskBasement");
    public void DuskToBasement() => Descend("GasStationDuskBasement");
    public void NightToBasement() => Descend("GasStationNightBasement");
    public void BasementToDusk() => Ascend("GasStationDuskBasement");
    public void BasementToNight() => Ascend("GasStationNightBasement");

    void Descend(string clip)
    {
        StopBlends();
        myAnimation.PlayFrom(clip, 0.2f);
        GasStationCameraRig.main.SurfaceToBasement();
    }

    void Ascend(string clip)
    {
        StopBlends();
        myAnimation.PlayFrom(clip, -0.2f);
        GasStationCameraRig.main.BasementToSurface();
    }

    /// <summary>The power keeps its level: it lies over the clips that change the light.</summary>
    void StopBlends()
    {
        bool powered = powering.enabled;
        float time = powering.time;
        myAnimation.Stop();
        powering.enabled = powered;
        powering.time = time;
    }

    void Arrive(string state)
    {
        StopBlends();
        myAnimation.Play(state);
    }

    public void OnDuskBasementStart()
    {
        if (myAnimation["GasStationDuskBasement"].speed < 0) Arrive("GasStationDusk");
    }

    public void OnDuskBasementEnd()
    {
        if (myAnimation["GasStationDuskBasement"].speed > 0) Arrive("GasStationBasement");
        else traffic.DuskLighting();
    }

    public void OnNightBasementStart()
    {
        if (myAnimation["GasStationNightBasement"].speed < 0) Arrive("GasStationNight");
    }

    public void OnNightBasementEnd()
    {
        if (myAnimation["GasStationNightBasement"].speed > 0) Arrive("GasStationBasement");
        else traffic.NightLighting();
    }

    public void OnBasement()
    {
        EndPassage();
        if (isDusk && joseph.lightGiven) GasStationRavida.main.Alive()?.LampOn();
        entranceGlowTarget = 0.5f;
    }

    public void OnDusk()
    {
        EndPassage();
        entranceGlowTarget = 0.5f;
    }

    public void OnNight() => OnDusk();

    public void BeginPassage() => isPassing = Actor.suppressAll = true;

    /// <summary>Once for each passage: the clips that report an arrival go round and round.</summary>
    void EndPassage()
    {
        if (!isPassing) return;
        isPassing = Actor.suppressAll = false;
        Marker.main.Unlock(false);
    }

    /// <summary>For those who want to test the basement.</summary>
    public void SkipToBasement()
    {
        GameStateManager.SetGameVar("met-joseph", "true", true);
        Run(TimeUtils.DelayOneFrame(() =>
        {
            EventManager.TriggerEvent("joseph-hands-light-to-ravida");
            EventManager.TriggerEvent("scene-intro-animation-complete");
        }));
        truck.End();
        ShowAsArrived("GasStationDusk");
        traffic.DuskLighting();
        Find("/ActorEntrance").Get<GasStationStaircaseAction>().TestWarpToBasement();
        GasStationRavida.main.Alive()?.LampOn();
    }
}
