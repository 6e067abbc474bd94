namespace Clv;

/// <summary>The receptionist in the hall. A conversation can send her away from the desk for half a minute. After the collapse in Storage, she is there from the start, and finally sends the player to the road map.</summary>
public class BureauReceptionist : BureauDeskClerk
{
    public Actor receptionistActor;
    public bool receptionistAvailable = true;
    /// <summary>Stone figures in the hall. They switch on the television when the receptionist has left.</summary>
    public List<Actor> grotesques = [];

    protected override Actor ClerkActor => receptionistActor;
    protected override bool IsAvailable { get => receptionistAvailable; set => receptionistAvailable = value; }
    protected override string EnterEvent => "receptionist-enter";
    protected override string ExitEvent => "receptionist-exit";

    protected override void Start()
    {
        base.Start();
        EventManager.AddEventListener("receptionist-goes-to-check-on-clerks", OnCheckOnClerks);
        EventManager.AddEventListener("end-receptionist-after-collapse-conversation", OnEndAfterCollapse);
        if (!GameStateManager.CheckCondition("storage-ravida-collapsed", false)) return;
        manager.SnapTo(enterEndpoint, true);
        bellActor.suppress = true;
        receptionistActor.suppress = false;
    }

    public void OnCheckOnClerks()
    {
        OnExit();
        bellActor.suppress = true;
        StartCoroutine(TimeUtils.Delay(OnEnter, 30));
        foreach (var grotesque in grotesques) grotesque.suppress = true;
        StartCoroutine(TimeUtils.Delay(() =>
        {
            foreach (var grotesque in grotesques)
            {
                grotesque.suppress = false;
                grotesque.SetActions();
            }
            EventManager.TriggerEvent("tv-on");
        }, 2));
    }

    void OnEndAfterCollapse()
    {
        if (!GameStateManager.CheckCondition("bureau-checked-out", false)) return;
        EventManager.TriggerEvent("disable-input");
        EventManager.TriggerEvent("disable-save");
        Actor.suppressAll = true;
        StartCoroutine(TimeUtils.Delay(SceneChangeManager.LoadOverworld, 3));
    }
}
