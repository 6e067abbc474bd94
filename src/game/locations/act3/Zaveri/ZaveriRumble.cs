namespace Clv;

/// <summary>A character hits the machine: plays the sound, and vibrates the gamepad.</summary>
public class ZaveriRumble : VexelBehavior
{
    const string ThumpSound = "thump";

    protected override void Start() => EventManager.AddEventListener(ThumpSound, () =>
    {
        AudioEventManager.main.Play(ThumpSound, 1);
        StartCoroutine(Gamepad.AnimateVibrations([0.8f, 0], [0.8f, 0], [0.1f, 0.4f], false));
    });
}
