namespace Clv;

/// <summary>Plays a thump and vibrates the gamepad at the event "thump", such as for a knock in the machine's story.</summary>
public class ZaveriRumble : VexelBehavior
{
    const string ThumpSound = "thump";

    protected override void Start() => EventManager.AddEventListener(ThumpSound, () =>
    {
        AudioEventManager.main.Play(ThumpSound, 1);
        StartCoroutine(Gamepad.AnimateVibrations([0.8f, 0], [0.8f, 0], [0.1f, 0.4f], false));
    });
}
