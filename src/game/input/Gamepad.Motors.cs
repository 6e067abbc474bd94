namespace Clv;

// Vibration and light of the gamepad.
public static partial class Gamepad
{
    /// <summary>Whether the current vibration continues during a pause.</summary>
    static bool runsWhenPaused;
    /// <summary>Lets the player try the vibration in the settings before it is enabled.</summary>
    public static Coroutine RumblePreview;

    static bool IsRumbleEnabled => GameSettings.main.enableGamepad && (GameSettings.main.enableRumble || RumblePreview is { IsDone: false });

    public static void Vibrate(float left, bool evenWhenPaused) => Vibrate(left, left, evenWhenPaused);

    public static void Vibrate(float left, float right, bool evenWhenPaused)
    {
        if (!IsRumbleEnabled || !Devices.Display.IsFocused || GameStateManager.paused && !evenWhenPaused) return;
        runsWhenPaused = evenWhenPaused;
        InputHelp.Vibrate(left < 0.01f ? 0 : left, right < 0.01f ? 0 : right);
    }

    /// <summary>Moves the motors through their targets one after the other. Stopping the coroutine also stops the motors.</summary>
    public static IEnumerator<Wait> AnimateVibrations(float[] leftTargets, float[] rightTargets, float[] times, bool evenWhenPaused)
    {
        bool isFinished = false;
        try
        {
            float left = 0, right = 0;
            for (int i = 0; i < times.Length; i++)
            {
                for (float elapsed = 0; elapsed < times[i]; elapsed += Clock.Delta)
                {
                    if (GameStateManager.paused && !evenWhenPaused) yield break;
                    Vibrate(Lerp.Linear(left, leftTargets[i], elapsed, 0, times[i]), Lerp.Linear(right, rightTargets[i], elapsed, 0, times[i]), evenWhenPaused);
                    yield return null;
                }
                Vibrate(left = leftTargets[i], right = rightTargets[i], evenWhenPaused);
            }
            isFinished = true;
            yield return null;
        }
        finally
        {
            if (!isFinished) StopMotors();
        }
    }

    public static void StopMotors() => InputHelp.Vibrate(0, 0);

    /// <summary>Stops a vibration that is not allowed during a pause, or that the player has disabled.</summary>
    internal static void CheckMotors()
    {
        if (Devices.Gamepad is not ({ LowMotor: > 0 } or { HighMotor: > 0 })) return;
        if (!IsRumbleEnabled || GameStateManager.paused && !runsWhenPaused) StopMotors();
    }

    public static void LightColor(float value) => LightColor(value, value, value);
    public static void LightColor(float r, float g, float b) => InputHelp.SetLightColor(r, g, b);
}
