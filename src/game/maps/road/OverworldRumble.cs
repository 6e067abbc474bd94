namespace Clv;

/// <summary>Vibration of the gamepad: on the left for country roads, on the right for highways. It becomes weaker after a while.</summary>
public class OverworldRumble : VexelBehavior
{
    /// <summary>Relative strength after a while, and the speed at which the vibration changes.</summary>
    const float SettledFactor = 0.25f, ChangeSpeed = 5;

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
        UpdateTargets(NavMeshUtils.GetVelocity(OverworldTruck.main.agent).Length());
        leftVibration = Lerp.Linear(leftVibration, targetLeftVibration, Clock.Delta * ChangeSpeed);
        rightVibration = Lerp.Linear(rightVibration, targetRightVibration, Clock.Delta * ChangeSpeed);
        Gamepad.Vibrate(leftVibration, rightVibration, false);
    }

    void UpdateTargets(float speed)
    {
        bool isCountryRoad = OverworldSounds.main.currentActiveRoadSound == OverworldBackgroundSound.CountryRoad;
        targetLeftVibration = isCountryRoad ? speed * 0.1f * (0.5f + SharedRandom.Value) : 0;
        targetRightVibration = isCountryRoad ? 0 : speed * 0.15f;
        timeRumbling = speed == 0 ? 0 : Motion.MoveTowards(timeRumbling, fullRumbleDuration, Clock.Delta);
        if (timeRumbling < fullRumbleDuration) return;
        targetLeftVibration *= SettledFactor;
        targetRightVibration *= SettledFactor;
    }
}
