namespace Clv;

/// <summary>Who taps here has heard enough, or wants to see the road.</summary>
public class RadioDismiss : Behaviour
{
    void OnPointerReleaseAsButton() => Radio.main.CloseWindow();
    void OnTap() => Radio.main.CloseWindow();
}
