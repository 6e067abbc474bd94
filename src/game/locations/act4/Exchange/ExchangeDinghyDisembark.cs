namespace Clv;

/// <summary>Lets Raverav climb from the dinghy to the quay, and hands the light over to her flashlight ashore.</summary>
public class ExchangeDinghyDisembark : VexelBehavior
{
    const string Climb = "RaveravDinghyExit";
    const int Layer = 300;
    /// <summary>Largest distance to the navigation mesh of the quay, in metres.</summary>
    const float GroundReach = 10;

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

    static ExchangeDinghyFlashlight Boat => ExchangeDinghyFlashlight.main;
    static ExchangeFlashlight Hand => ExchangeFlashlight.main;
    /// <summary>Offset from her position at the end of the clip to the point where she stands.</summary>
    Vector3 StepOut => 0.5f * node.Forward - node.Right;

    protected override void Create()
    {
        manager = Get<CharacterManager>();
        dismount = myAnimation.GetRequiredClip(Climb);
        dismount.layer = Layer;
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
        (dismount.enabled, dismount.weight, dismount.normalizedTime) = (true, 0, 0);
        ExchangeDinghy.main.dock = true;
        Boat.power = true;
        GameStateManager.SetGameVar("temp:flashlight-on", true, true);
        OpenShore();
    }

    static void OpenShore()
    {
        ExchangeNavigation.main.DisableDinghyTriggers();
        ExchangeNavigation.main.EnableMarkerTriggers();
        ExchangeStaging.main.RaveravDisembark();
    }

    protected override void Update()
    {
        if (!dismount.enabled) return;
        float done = dismount.normalizedTime;
        dismount.weight = Lerp.Linear(0, 1, done, 0, 0.025f);
        Boat.PhaseOut(MathF.Min(done, 1));
        Hand.PhaseIn(MathF.Min(done, 1));
        if (done >= 0.5f) Step(Math.Clamp((done - 0.5f) * 2, 0, 1));
        if (done >= 1) Land();
    }

    void Step(float share)
    {
        if (!detached) Detach();
        node.SetPositionAndRotation(Vector3.Lerp(detachPosition, finalPosition, share), Quaternion.Lerp(detachRotation, dropoffLocation.Rotation, share));
    }

    void Detach()
    {
        detached = true;
        node.SetParent(null);
        (detachPosition, detachRotation) = (node.Position, node.Rotation);
        // Without navigation mesh nearby, she stays at her position.
        finalPosition = Navigation.FindNearest(detachPosition + StepOut, out var ground, GroundReach) ? ground.Point - StepOut : detachPosition;
    }

    void Land()
    {
        LeaveTheBoat();
        node.Position += StepOut;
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

    void LeaveTheBoat()
    {
        foreach (string clip in (ReadOnlySpan<string>)["MarinerMotorStarboard", "MarinerMotorPort", Climb]) myAnimation.RemoveClip(clip);
        manager.platform.SetIdleTime(0);
        Boat.spotlight.node.SetParent(Hand.flashlight, false);
        Boat.Destroy();
        dinghyFlashlight.Destroy();
        Destroy();
    }

    /// <summary>Sets up the scene as it is after the climb, with the boat at the quay.</summary>
    void SetupOutsideDinghy()
    {
        node.SetParent(null);
        node.SetPositionAndRotation(dropoffLocation.Position, dropoffLocation.Rotation);
        ExchangeDinghy.main.SetLocation(ExchangeStaging.main.pathRange.X);
        Boat.PhaseOut(1);
        Hand.PhaseIn(1);
        LeaveTheBoat();
        manager.agent.enabled = true;
        ExchangeGamepad.main.OnFoot();
        Marker.main.Unlock();
        OpenShore();
        ExchangeCamera.main.AtExchange();
        ExchangeCamera.main.Snap();
    }
}
