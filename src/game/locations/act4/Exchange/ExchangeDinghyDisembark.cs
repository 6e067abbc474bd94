namespace Clv;

/// <summary>Lets Raverav climb from the dinghy to the quay, and hands the light over to her flashlight ashore.</summary>
public class ExchangeDinghyDisembark : VexelBehavior
{
    const string ClimbClip = "RaveravDinghyExit";
    const int Layer = 300;
    /// <summary>Largest distance to the navigation mesh of the quay, in metres.</summary>
    const float GroundSearchRadius = 10;

    /// <summary>On the quay: where she stands if the scene starts ashore, and the direction in which she turns while climbing.</summary>
    public Node dropoffLocation;
    /// <summary>The flashlight she holds in the boat. It is removed after the climb.</summary>
    public Node dinghyFlashlight;
    /// <summary>Whether the scene starts with her ashore.</summary>
    public bool exitedDinghy;
    public ClipState dismount;
    public bool detached;
    public Vector3 detachPosition, finalPosition;
    public Quaternion detachRotation;

    CharacterManager manager;

    static ExchangeDinghyFlashlight BoatFlashlight => ExchangeDinghyFlashlight.main;
    static ExchangeFlashlight ShoreFlashlight => ExchangeFlashlight.main;
    /// <summary>Offset from her position at the end of the clip to the point where she stands.</summary>
    Vector3 StepOffset => 0.5f * node.Forward - node.Right;

    protected override void Create()
    {
        manager = Get<CharacterManager>();
        dismount = myAnimation.GetRequiredClip(ClimbClip);
        dismount.Layer = Layer;
        // A save made after the climb resumes ashore.
        exitedDinghy |= GameStateManager.CheckCondition("exchange-raverav-disembarked", false);
    }

    protected override void Start()
    {
        manager.agent.enabled = false;
        Marker.main.Lock();
        ExchangeNavigation.main.DisableMarkerTriggers();
        if (exitedDinghy) SetupOutsideDinghy();
    }

    public void Disembark()
    {
        (dismount.Enabled, dismount.Weight, dismount.NormalizedTime) = (true, 0, 0);
        ExchangeDinghy.main.dock = true;
        BoatFlashlight.power = true;
        GameStateManager.SetGameVar("temp:flashlight-on", true, true);
        EnableShore();
    }

    static void EnableShore()
    {
        ExchangeNavigation.main.DisableDinghyTriggers();
        ExchangeNavigation.main.EnableMarkerTriggers();
        ExchangeStaging.main.RaveravDisembark();
    }

    protected override void Update()
    {
        if (!dismount.Enabled) return;
        float progress = dismount.NormalizedTime;
        dismount.Weight = Lerp.Linear(0, 1, progress, 0, 0.025f);
        BoatFlashlight.PhaseOut(MathF.Min(progress, 1));
        ShoreFlashlight.PhaseIn(MathF.Min(progress, 1));
        if (progress >= 0.5f) MoveAshore(Math.Clamp((progress - 0.5f) * 2, 0, 1));
        if (progress >= 1) FinishClimb();
    }

    void MoveAshore(float progress)
    {
        if (!detached) Detach();
        node.SetPositionAndRotation(Vector3.Lerp(detachPosition, finalPosition, progress), Quaternion.Lerp(detachRotation, dropoffLocation.Rotation, progress));
    }

    void Detach()
    {
        detached = true;
        node.SetParent(null);
        (detachPosition, detachRotation) = (node.Position, node.Rotation);
        // Without navigation mesh nearby, only the clip and the final step move her.
        finalPosition = Navigation.FindNearest(detachPosition + StepOffset, out var ground, GroundSearchRadius) ? ground.Point - StepOffset : detachPosition;
    }

    void FinishClimb()
    {
        RemoveBoatComponents();
        node.Position += StepOffset;
        node.Rotate(Axis.Up, -90);
        myAnimation.Sample();
        manager.agent.enabled = true;
        manager.TurnTo(ExchangeDinghy.main.node.Position, () =>
        {
            manager.ClearMove();
            Marker.main.Unlock();
            ExchangeGamepad.main.OnFoot();
            GameStateManager.SetGameVar("exchange-raverav-disembarked", true, true);
        });
    }

    void RemoveBoatComponents()
    {
        foreach (string clip in (ReadOnlySpan<string>)["MarinerMotorStarboard", "MarinerMotorPort", ClimbClip]) myAnimation.RemoveClip(clip);
        manager.platform.SetIdleTime(0);
        BoatFlashlight.spotlight.node.SetParent(ShoreFlashlight.flashlight, false);
        BoatFlashlight.Destroy();
        dinghyFlashlight.Destroy();
        Destroy();
    }

    /// <summary>Sets up the scene as it is after the climb, with the boat at the quay.</summary>
    void SetupOutsideDinghy()
    {
        node.SetParent(null);
        node.SetPositionAndRotation(dropoffLocation.Position, dropoffLocation.Rotation);
        ExchangeDinghy.main.SetLocation(ExchangeStaging.main.pathRange.X);
        BoatFlashlight.PhaseOut(1);
        ShoreFlashlight.PhaseIn(1);
        RemoveBoatComponents();
        manager.agent.enabled = true;
        ExchangeGamepad.main.OnFoot();
        Marker.main.Unlock();
        EnableShore();
        ExchangeCamera.main.AtExchange();
        ExchangeCamera.main.Snap();
    }
}
