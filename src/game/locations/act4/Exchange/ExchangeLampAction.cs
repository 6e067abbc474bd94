namespace Clv;

/// <summary>The overlay button that switches the flashlight, in the boat and ashore. It is disabled from the arrival at the quay until Raverav is ashore.</summary>
public class ExchangeLampAction : VexelBehavior, IOverlayActionHandler
{
    OverlayAction button;
    bool hasReachedQuay;

    static bool IsAshore => ExchangeFlashlight.main.ashore;
    bool IsDisabled => (hasReachedQuay || ExchangeDinghyFlashlight.main.phasingOut) && !IsAshore;

    protected override void Create() => button = Get<OverlayAction>();

    protected override void Start()
    {
        EventManager.AddEventListener("exchange-at-the-quay", () => hasReachedQuay = true);
        if (IsAshore) ExchangeFlashlight.main.TurnOn();
        else ExchangeDinghyFlashlight.main.TurnOn();
    }

    protected override void Update() => button.isEnabled = !IsDisabled;

    public void InvokeOverlayAction()
    {
        if (IsDisabled) return;
        if (IsAshore) ExchangeFlashlight.main.Toggle();
        else ExchangeDinghyFlashlight.main.Toggle();
    }
}
