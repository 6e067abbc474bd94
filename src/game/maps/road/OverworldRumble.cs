namespace Clv;

/// <summary>Vibration of the gamepad: on the left for country roads, on the right for highways. It becomes weaker after a while.</summary>
public class OverworldRumble : VexelBehavior
{
    /// <summary>Relative strength after a while, and the speed at which the vibration changes.</summary>
    const float Settled = 0.25f, Ease = 5;

    public float leftVibration, targetLeftVibration, rightVibration, targetRightVibration, timeRumbling;
    /// <summary>Seconds until the vibration becomes weaker.</summary>
    public float fullRumbleDuration = 2;

    protected override void Update()
    {
        if (DialogManager.main.dialogRunning)
        {
            timeRumbling = 0;
            Gamepad.Vibrate(0, false);
            return;
        }
        FeelTheRoad(NavMeshUtils.GetVelocity(OverworldTruck.main.agent).Length());
        leftVibration = Lerp.Linear(leftVibration, targetLeftVibration, Clock.Delta * Ease);
        rightVibration = Lerp.Linear(rightVibration, targetRightVibration, Clock.Delta * Ease);
        Gamepad.Vibrate(leftVibration, rightVibration, false);
    }

    void FeelTheRoad(float speed)
    {
        bool gravel = OverworldSounds.main.currentActiveRoadSound == OverworldBackgroundSound.CountryRoad;
        targetLeftVibration = gravel ? speed * 0.1f * (0.5f + SharedRandom.Value) : 0;
        targetRightVibration = gravel ? 0 : speed * 0.15f;
        timeRumbling = speed == 0 ? 0 : Motion.MoveTowards(timeRumbling, fullRumbleDuration, Clock.Delta);
        if (timeRumbling < fullRumbleDuration) return;
        targetLeftVibration *= Settled;
        targetRightVibration *= Settled;
    }
}
