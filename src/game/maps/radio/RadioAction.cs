namespace Clv;

/// <summary>Overlay button that shows and hides the radio.</summary>
public class RadioAction : Behaviour, IOverlayActionHandler
{
    public void InvokeOverlayAction() => Radio.main.ToggleWindow();
}
