namespace Clv;

/// <summary>Somebody strikes the machine on its side: one hears it, and one's hands feel it.</summary>
public class ZaveriRumble : VexelBehavior
{
    const string Thump = "thump";

    protected override void Start() => EventManager.AddEventListener(Thump, () =>
    {
        AudioEventManager.main.Play(Thump, 1);
        StartCoroutine(Gamepad.AnimateVibrations([0.8f, 0], [0.8f, 0], [0.1f, 0.4f], false));
    });
}
