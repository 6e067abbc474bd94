using Clv.UI;

namespace Clv;

/// <summary>The button at the edge of the screen: light or none, in the boat and ashore. While she climbs out she has no hand free for it.</summary>
public class ExchangeLampAction : VexelBehavior, IOverlayActionHandler
{
    OverlayAction button;

    static bool Ashore => ExchangeFlashlight.main.ashore;
    static bool Climbs => ExchangeDinghyFlashlight.main.phasingOut && !Ashore;

    protected override void Create() => button = Get<OverlayAction>();

    protected override void Start()
    {
        if (Ashore) ExchangeFlashlight.main.TurnOn();
        else ExchangeDinghyFlashlight.main.TurnOn();
    }

    protected override void Update() => button.isEnabled = !Climbs;

    public void InvokeOverlayAction()
    {
        if (Climbs) return;
        if (Ashore) ExchangeFlashlight.main.Toggle();
        else ExchangeDinghyFlashlight.main.Toggle();
    }
}
