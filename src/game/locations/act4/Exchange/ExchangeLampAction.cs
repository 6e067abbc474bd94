namespace Clv;

/// <summary>The overlay button that switches the flashlight, in the boat and ashore. It is disabled from the arrival at the quay until Raverav is ashore, because she needs her hands for the climb.</summary>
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
