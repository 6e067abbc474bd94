namespace Clv;

/// <summary>The button at the edge of the screen that opens and closes Ravida's umbrella.</summary>
public class MuseumUmbrellaAction : VexelBehavior, IOverlayActionHandler
{
    public MuseumCharacterUmbrella umbrella;

    protected override void Start()
    {
        var button = Get<OverlayAction>();
        EventManager.AddEventListener("umbrella-disable", button.Hide);
        EventManager.AddEventListener("umbrella-enable", button.Show);
    }

    public void InvokeOverlayAction()
    {
        if (umbrella.suppress) return;
        bool shouldOpen = !umbrella.umbrellaEnabled;
        EventManager.TriggerEvent(shouldOpen ? "umbrella-open" : "umbrella-close");
        GameStateManager.SetGameVar("museum-umbrella-is-open", shouldOpen);
    }
}
