namespace Clv;

/// <summary>The farm has one clock, and the whole scene hangs on it: 0 is the road, then come the hill, the house, the stairs, and close to 1 the television.</summary>
[Order(50)]
public partial class VorozedFarm : VexelBehavior
{
    /// <summary>The Weaver has gone, and the band has not been left yet.</summary>
    public const string BandPending = "vorozed-farm-weaver-gone+!vorozed-farm-seen-band";
    const float TopOfHill = 0.4166667f;
    const float Smoothing = 3;

    [Singleton] public static VorozedFarm main;

    /// <summary>What the clock shows.</summary>
    public float time;
    public float timeTarget, minTime, timeVelocity, maxSpeed;
    /// <summary>Ravida has the television in his arms.</summary>
    public bool tvEnabled = true;
    public Node topOfHill, weaver, car;
    public Actor weaverActor;
    /// <summary>What the window offers, once there is something to watch.</summary>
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
            SetTimeImmediately(TopOfHill);
        }
        lightswitch.layer = 10;
        lightswitch.speed = GameStateManager.CheckCondition("vorozed-farm-lightswitch", false) ? 5 : 0;
        lightswitch.enabled = true;
        houseTv.layer = 1;
        houseTv.speed = clock.speed = 0;
        clock.enabled = true;
        DisableWindowActors();
        EventManager.AddEventListener("vorozed-farm-lightswitch", SwitchLight);
        EventManager.AddEventListener("vorozed-farm-weaver-gone", () =>
        {
            GameStateManager.SetGameVar("vorozed-farm-weaver-gone", true);
            GameStateManager.Save();
            TakeWeaver();
        });
        if (GameStateManager.CheckCondition("vorozed-farm-setuptv", false)) DisableTv();
        else EnableTv();
        if (GameStateManager.CheckCondition("vorozed-farm-weaver-gone", false)) TakeWeaver();
    }

    void SwitchLight()
    {
        GameStateManager.SetGameVar("vorozed-farm-lightswitch", true);
        weaverActor.Trigger("Talk");
        lightswitch.speed = 5;
        rockingChairTarget = 0;
    }

    /// <summary>The lamps are as the scene has them.</summary>
    public void OnLightswitch()
    {
        lightswitch.weight = 0;
        lightswitch.enabled = false;
    }

    void TakeWeaver() => weaver.Active = car.Active = false;

    // ---- the clock

    /// <summary>The clock goes there by and by.</summary>
    public void SetTime(float t) => timeTarget = MathF.Max(minTime, t);

    public void SetTimeImmediately(float t)
    {
        timeVelocity = 0;
        timeTarget = clock.normalizedTime = t;
    }

    /// <summary>Shows a moment, and goes on from there to wherever it was going.</summary>
    public void SetAnimationTime(float t) => clock.normalizedTime = t;

    public void PrintAnimationTime() => DebugManager.Log($"{clock.normalizedTime}", DebugMask.Generic);

    protected override void LateUpdate()
    {
        float now = clock.normalizedTime;
        maxSpeed = SpeedLimit(now);
        now = Maths.DampedSpring(now, timeTarget, ref timeVelocity, Smoothing, maxSpeed, Clock.Delta);
        clock.normalizedTime = houseTv.normalizedTime = now;
        MoveScenery(now);
        time = now;
    }

    /// <summary>Slow at the road, and ever slower near the television.</summary>
    static float SpeedLimit(float t) => (0.04f - 0.038f * Math.Clamp(t, 0, 1)) * Lerp.Linear(0.5f, 1, t, 0, 0.2f) * Lerp.Linear(1, 0.005f, t, 0.66667f, 0.33333f);

    // ---- the television, which is either in his arms or in the house

    public void EnableTv() => CarryTv(true);
    public void DisableTv() => CarryTv(false);

    void CarryTv(bool carried)
    {
        tvEnabled = carried;
        houseTv.enabled = !carried;
        if (VorozedFarmRavida.main is { } ravida) ravida.carryTv = carried;
    }

    public void EnableWindowActors() => windowActors.enabled = true;
    public void DisableWindowActors() => windowActors.enabled = false;
}
