namespace Clv;

/// <summary>Somebody strikes the machine on its side, and one's hands feel it.</summary>
public class ZaveriRumble : VexelBehavior
{
    protected override void Start() =>
        EventManager.AddEventListener("thump", () => Run(Gamepad.AnimateVibrations([0.8f, 0], [0.8f, 0], [0.1f, 0.4f], false)));
}
