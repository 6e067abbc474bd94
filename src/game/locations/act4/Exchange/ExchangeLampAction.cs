namespace Clv;

/// <summary>The button at the edge of the screen: light or none, in the boat and ashore. From the quay on she takes it along as it is, and has no hand free for it while she climbs out.</summary>
public class ExchangeLampAction : VexelBehavior, IOverlayActionHandler
{
    OverlayAction button;
    bool atTheQuay;

    static bool Ashore => ExchangeFlashlight.main.ashore;
    bool Rests => (atTheQuay || ExchangeDinghyFlashlight.main.phasingOut) && !Ashore;

    protected override void Create() => button = Get<OverlayAction>();

    protected override void Start()
    {
        EventManager.AddEventListener("exchange-at-the-quay", () => atTheQuay = true);
        if (Ashore) ExchangeFlashlight.main.TurnOn();
        else ExchangeDinghyFlashlight.main.TurnOn();
    }

    protected override void Update() => button.isEnabled = !Rests;

    public void InvokeOverlayAction()
    {
        if (Rests) return;
        if (Ashore) ExchangeFlashlight.main.Toggle();
        else ExchangeDinghyFlashlight.main.Toggle();
    }
}
