namespace Clv;

/// <summary>The farm. A single clip moves the camera, opens the house, and changes the light. Its normalised time is the farm's clock: 0 is the road, 0.42 the top of the hill, 0.65 the room under the roof, 0.77 to 0.79 are the views of the television, and 0.85 is the land behind the house.</summary>
[Order(50)]
public partial class VorozedFarm : VexelBehavior
{
    /// <summary>Condition: the Weaver has gone, the band's song has not ended, and the player has not yet left the farm while the band was there.</summary>
    public const string BandPending = "vorozed-farm-weaver-gone+!vorozed-farm-seen-band";
    /// <summary>Clock time at the top of the hill.</summary>
    const float HilltopTime = 0.4166667f;
    /// <summary>Smooth time of the clock, in seconds.</summary>
    const float SmoothTime = 3;

    [Singleton] public static VorozedFarm main;

    /// <summary>Current time of the farm's clock.</summary>
    public float time;
    public float timeTarget, minTime, timeVelocity, maxSpeed;
    /// <summary>Whether Ravida carries the television.</summary>
    public bool tvEnabled = true;
    public Node topOfHill, weaver, car;
    public Actor weaverActor;
    /// <summary>Volume of the action at the television. Enabled when Ravida has set up the television.</summary>
    public Collider windowActors;

    ClipState clock, lightswitch, houseTv;

    protected override void Start()
    {
        clock = myAnimation["VorozedFarm"];
        lightswitch = myAnimation["VorozedFarmLightswitch"];
        houseTv = myAnimation["VorozedFarmHouseTv"];
        if (GameStateManager.CheckCondition(BandPending, false))
        {
            Marker.main.Warp(topOfHill);
            Marker.main.MoveToFollower();
            SetTimeImmediately(HilltopTime);
        }
        lightswitch.Layer = 10;
        lightswitch.Speed = GameStateManager.CheckCondition("vorozed-farm-lightswitch", false) ? 5 : 0;
        lightswitch.Enabled = true;
        houseTv.Layer = 1;
        houseTv.Speed = clock.Speed = 0;
        clock.Enabled = true;
        DisableWindowActors();
        EventManager.AddEventListener("vorozed-farm-lightswitch", SwitchLight);
        EventManager.AddEventListener("vorozed-farm-weaver-gone", () =>
        {
            GameStateManager.SetGameVar("vorozed-farm-weaver-gone", true);
            GameStateManager.Save();
            HideWeaver();
        });
        if (GameStateManager.CheckCondition("vorozed-farm-setuptv", false)) DisableTv();
        else EnableTv();
        if (GameStateManager.CheckCondition("vorozed-farm-weaver-gone", false)) HideWeaver();
    }

    void SwitchLight()
    {
        GameStateManager.SetGameVar("vorozed-farm-lightswitch", true);
        weaverActor.Trigger("Talk");
        lightswitch.Speed = 5;
        rockingChairTarget = 0;
    }

    /// <summary>Called at the end of the clip. From then on, the lights are as the scene defines them.</summary>
    public void OnLightswitch()
    {
        lightswitch.Weight = 0;
        lightswitch.Enabled = false;
    }

    void HideWeaver() => weaver.IsActive = car.IsActive = false;

    // ---- clock

    /// <summary>Moves the clock to this time gradually.</summary>
    public void SetTime(float t) => timeTarget = MathF.Max(minTime, t);

    public void SetTimeImmediately(float t)
    {
        timeVelocity = 0;
        timeTarget = clock.NormalizedTime = t;
    }

    /// <summary>Shows a time, from which the clock goes on towards its target.</summary>
    public void SetAnimationTime(float t) => clock.NormalizedTime = t;

    public void PrintAnimationTime() => DebugManager.Log($"{clock.NormalizedTime}", DebugMask.Generic);

    protected override void LateUpdate()
    {
        float currentTime = clock.NormalizedTime;
        maxSpeed = GetMaxSpeed(currentTime);
        currentTime = Maths.DampedSpring(currentTime, timeTarget, ref timeVelocity, SmoothTime, maxSpeed, Clock.Delta);
        clock.NormalizedTime = houseTv.NormalizedTime = currentTime;
        MoveScenery(currentTime);
        time = currentTime;
    }

    /// <summary>Returns the highest speed of the clock, per second. It rises up to 0.2, and then falls, most of all after 0.67.</summary>
    static float GetMaxSpeed(float t) => (0.04f - 0.038f * Math.Clamp(t, 0, 1)) * Lerp.Linear(0.5f, 1, t, 0, 0.2f) * Lerp.Linear(1, 0.005f, t, 0.66667f, 0.33333f);

    // ---- television

    public void EnableTv() => SetTvCarried(true);
    public void DisableTv() => SetTvCarried(false);

    void SetTvCarried(bool isCarried)
    {
        tvEnabled = isCarried;
        houseTv.Enabled = !isCarried;
        if (VorozedFarmRavida.main is { } ravida) ravida.carryTv = isCarried;
    }

    public void EnableWindowActors() => windowActors.enabled = true;
    public void DisableWindowActors() => windowActors.enabled = false;
}
