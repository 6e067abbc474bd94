namespace Clv;

/// <summary>Plays the meteor's sound, which starts before the meteor can be seen, and later lets the gamepad vibrate.</summary>
public class MeteorSightingSounds : VexelBehavior
{
    public Sound meteorSound;

    protected override void Start() => EventManager.AddEventListener("begin-meteor-event", () =>
    {
        StartCoroutine(TimeUtils.Delay(() => AudioManager.PlayClip(meteorSound, false, 1), 0.5f));
        StartCoroutine(Gamepad.AnimateVibrations([0, 0, 0, 0.3f, 0], [0, 0.5f, 0.5f, 0, 0], [15, 17, 5, 6, 6], false));
    });
}
