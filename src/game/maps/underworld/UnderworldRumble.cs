namespace Clv;

/// <summary>Vibration of the gamepad, which follows the truck's speed and becomes weaker after a while.</summary>
public class UnderworldRumble : VexelBehavior
{
    public float timeRumbling, fullRumbleDuration = 2, vibration;

    protected override void Update()
    {
        float speed = UnderworldSounds.GetEngineLoad(UnderworldTruck.main.timeVelocity), strength = speed * speed * 0.2f;
        if (strength < 0.01f) timeRumbling = 0;
        timeRumbling = Motion.MoveTowards(timeRumbling, fullRumbleDuration, Clock.Delta);
        vibration = Lerp.Linear(vibration, timeRumbling == fullRumbleDuration ? strength * 0.25f : strength, 5 * Clock.Delta);
        float output = DialogManager.main.OrNull()?.dialogRunning == true ? 0 : vibration;
        Gamepad.Vibrate(output * 0.25f, output, false);
    }
}
