namespace Clv;

// What the player feels and sees of the gamepad.
public static partial class Gamepad
{
    /// <summary>The last strength was asked for whatever is paused.</summary>
    static bool runsWhenPaused;
    /// <summary>Lets somebody feel the motors before he has kept them switched on.</summary>
    public static Coroutine rumblePreview;

    static bool IsOn => GameSettings.main.enableGamepad && (GameSettings.main.enableRumble || rumblePreview is { IsDone: false });

    public static void Vibrate(float left, bool evenWhenPaused) => Vibrate(left, left, evenWhenPaused);

    public static void Vibrate(float left, float right, bool evenWhenPaused)
    {
        if (!IsOn || !Devices.Display.Focused || GameStateManager.paused && !evenWhenPaused) return;
        runsWhenPaused = evenWhenPaused;
        InputHelp.Vibrate(left < 0.01f ? 0 : left, right < 0.01f ? 0 : right);
    }

    /// <summary>Leads the motors through their targets, one after the other; whoever stops the routine stops the motors.</summary>
    public static IEnumerator<Wait> AnimateVibrations(float[] leftTargets, float[] rightTargets, float[] times, bool evenWhenPaused)
    {
        bool finished = false;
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
            finished = true;
            yield return null;
        }
        finally
        {
            if (!finished) StopMotors();
        }
    }

    public static void StopMotors() => InputHelp.Vibrate(0, 0);

    /// <summary>No motor runs on through a pause, or after the player has switched them off.</summary>
    internal static void CheckMotors()
    {
        if (Devices.Gamepad is not ({ lowMotor: > 0 } or { highMotor: > 0 })) return;
        if (!IsOn || GameStateManager.paused && !runsWhenPaused) StopMotors();
    }

    public static void LightColor(float value) => LightColor(value, value, value);
    public static void LightColor(float r, float g, float b) => InputHelp.SetLightColor(r, g, b);
}
