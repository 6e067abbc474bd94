namespace Clv;

/// <summary>Closes the radio when the player clicks or taps this area.</summary>
public class RadioDismiss : Behaviour
{
    void OnPointerReleaseAsButton() => Radio.main.CloseWindow();
    void OnTap() => Radio.main.CloseWindow();
}
