/*
 * Turns the pew's events into gamepad vibration, with pewRunning set from the start of a descent
 * until the bottom is reached.
 */
namespace Clv;

/// <summary>Gamepad vibration when the pew is released, and during its descent.</summary>
public class DistilleryRumble : VexelBehavior
{
    public bool pewRunning;

    protected override void Start()
    {
        EventManager.AddEventListener("elevator-rumble", () =>
        {
            StartCoroutine(Gamepad.AnimateVibrations([0.4f, 0], [0, 0], [0.05f, 0.3f], false));
            Subtitler.main.LocAndShowCaption("[deep mechanical rumble]", "Captions.json|7");
        });
        EventManager.AddEventListener("pew-move-to-bottom", () => pewRunning = true);
        EventManager.AddEventListener("pew-reached-bottom", () =>
        {
            // Update renews the vibration every frame, so stopping it takes both the cleared flag
            // and a strength of 0.
            pewRunning = false;
            Gamepad.Vibrate(0, false);
        });
    }

    protected override void Update()
    {
        if (pewRunning) Gamepad.Vibrate(0.3f, false);
    }
}
