namespace Clv;

/// <summary>Brings up the radio from the edge of the picture, and puts it away.</summary>
public class RadioAction : Behaviour, IOverlayActionHandler
{
    public void InvokeOverlayAction() => Radio.main.ToggleWindow();
}
