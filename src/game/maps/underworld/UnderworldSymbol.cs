namespace Clv;

public enum UnderworldSymbolRotation { Default, FaceCamera, FaceTruck }

/// <summary>Direction in which the truck has to drive, so that the symbol appears.</summary>
public enum UnderworldSymbolTrigger { Clockwise, CounterClockwise, ClockwiseAndCounterClockwise }

/// <summary>A sign, a sight or a crossing beside the ring road. It lights up when the truck comes near.</summary>
public partial class UnderworldSymbol : VexelBehavior
{
    /// <summary>Whether the truck can stop here for an action. Crossings offer to turn round, and all other symbols only glow.</summary>
    public bool destination;
    /// <summary>Name that is shown while the truck is near.</summary>
    public string label = "", labelTid = "";
    public string condition = "";
    public int road;
    /// <summary>The road to which a crossing leads. Negative if the symbol is no crossing.</summary>
    public int jumpRoad = -1;
    /// <summary>Angle on the ring in degrees, including revolutions.</summary>
    public float time;
    /// <summary>Distance from the road, positive outwards. Outside the tunnel, the symbol is further away, depending on the tunnel's width.</summary>
    public float radialOffset;
    public bool outsideTunnel;
    public UnderworldSymbolRotation rotation;
    public UnderworldSymbolTrigger trigger;
    /// <summary>Scripts that run when the truck arrives, and when it leaves.</summary>
    public string entryBlocking = "", exitBlocking = "";
    /// <summary>Whether the symbol stays dark.</summary>
    public bool suppress;

    public Node icon;
    public Actor actor;
    public SphereCollider sphereCollider;
    public List<Renderer> renderers;
    TravelToSceneAction travelAction;

    /// <summary>Speed of the truck when it arrived.</summary>
    public float entryVelocity;

    public int revolution => UnderworldTunnel.main.GetRevolution(road, time);
    bool isCrossing => jumpRoad >= 0;

    public static List<UnderworldSymbol> All => Stage.Find("/UnderworldSymbols")?.GetAllInChildren<UnderworldSymbol>() ?? [];
    public static UnderworldSymbol Find(int r, string name) => All.Find(s => s.road == r && s.name == name);

    protected override void Create()
    {
        icon = Find("Icon");
        actor = Get<Actor>();
        sphereCollider = Get<SphereCollider>();
        renderers = node.GetAllInChildren<Renderer>();
        renderers.ForEach(r => r.enabled = false);
        if (!actor.Exists()) return;
        actor.suppress = true;
        turnLeftAction = actor.Find("UturnRight");
        turnRightAction = actor.Find("UturnLeft");
        modalClockwise = Find("ModalClockwise");
        modalCounterClockwise = Find("ModalCounterClockwise");
        travelAction = Get<TravelToSceneAction>();
    }

    protected override void Start() => EventManager.AddEventListener("truck-jump", OnTruckJump);

    protected override void Update()
    {
        UpdateVisibility();
        if (!destination) UpdateHeat();
        if (!renderersEnabled && UnderworldTruck.main.road == road) UpdatePosition();
        UpdateRenderers();
    }

    /// <summary>Moves the symbol to the current course of the road. Not called while the symbol is visible.</summary>
    void UpdatePosition()
    {
        var tunnel = UnderworldTunnel.main;
        float fraction = UnderworldTunnel.ToRingFraction(time);
        float wallOffset = outsideTunnel ? tunnel.samplesW.Cubic(fraction) * (radialOffset < 0 ? -10 : 10) : 0;
        icon.LocalPosition = tunnel.GetRoadPosition(fraction) + Axis.Forward * (wallOffset + radialOffset);
        node.Rotation = UnderworldTunnel.GetHeading(time);
    }

    // ---- trigger events

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player") return;
        var truck = UnderworldTruck.main;
        if (revolution != truck.revolution || road != truck.road || !IsAvailable || !IsVisibleAtVelocity(truck.timeVelocity))
        {
            Hide();
            return;
        }
        targetVisibility = 1;
        if (truck.timeVelocity == 0 && !suppress) visibility = 1;
        entryVelocity = truck.timeVelocity;
        if (label != "" && !suppress) UnderworldLabel.main.ShowLabel(label, labelTid, false);
        if (destination) SetOffered(true);
        else if (actor.Exists()) PrepareTurn();
        if (entryBlocking != "") BlockingManager.main.QueueScript(entryBlocking);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag != "Player") return;
        if (targetVisibility == 1) OnTruckLeft(UnderworldTruck.main);
        Hide();
    }

    /// <summary>The truck has not driven away, but was moved to another position: no exit script runs.</summary>
    void OnTruckJump()
    {
        if (targetVisibility == 1) HideLabel();
        Hide();
    }

    void OnTruckLeft(UnderworldTruck truck)
    {
        if (isCrossing && entryVelocity < 0 != truck.timeVelocity < 0) ChangeRoad(truck);
        HideLabel();
        if (exitBlocking != "") BlockingManager.main.QueueScript(exitBlocking);
    }

    void HideLabel()
    {
        if (label != "" && UnderworldLabel.main.text == LocManager.main.Loc(label, labelTid)) UnderworldLabel.main.HideLabel(UnderworldTruck.main.timeVelocity == 0);
    }

    /// <summary>Called by name after an action at this symbol, because the action may have changed the conditions.</summary>
    void OnActionRelease()
    {
        if (!IsAvailable) Hide();
    }

    bool IsAvailable => GameStateManager.CheckCondition(condition, true) && (travelAction == null || travelAction.IsActive);

    bool IsVisibleAtVelocity(float velocity) => trigger switch
    {
        UnderworldSymbolTrigger.Clockwise => velocity < 0,
        UnderworldSymbolTrigger.CounterClockwise => velocity > 0,
        _ => true,
    };

    void Hide()
    {
        targetVisibility = 0;
        SetOffered(false);
    }

    void SetOffered(bool isOffered)
    {
        if (actor.Exists()) actor.suppress = !isOffered;
    }
}
