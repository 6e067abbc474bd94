/*
 * Connects an overlay button to Raverav's flashlight: a press plays the click and toggles the
 * light, while TikiRaverav hides the button when she enters the hut zone and shows it again when
 * she leaves.
 */
namespace Clv;

/// <summary>The button at the edge of the screen that switches Raverav's flashlight.</summary>
public class TikiFlashlightAction : VexelBehavior, IOverlayActionHandler
{
    public static TikiFlashlightAction main;

    public Sound flashlightToggleSound;
    public float flashlightVolume = 0.1f;
    public OverlayAction overlayAction;

    protected override void Create()
    {
        main = this;
        overlayAction = Get<OverlayAction>();
    }

    public void Show() => overlayAction.isEnabled = true;
    public void Hide() => overlayAction.isEnabled = false;

    public void InvokeOverlayAction()
    {
        AudioManager.PlayClip(flashlightToggleSound, false, flashlightVolume, 0);
        TikiRaverav.main.ToggleFlashlight();
    }
}
