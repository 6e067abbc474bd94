namespace Clv;

/// <summary>Overlay button that shows and hides the radio.</summary>
public class RadioAction : Behaviour, IOverlayActionHandler
{
    public void InvokeOverlayAction()
    {
        // The first press of a double click may have closed the radio, here or beside it.
        if (!DoubleClicks.IsSecondPress) Radio.main.ToggleWindow();
    }
}
