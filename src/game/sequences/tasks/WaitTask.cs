/*
 * Completes when a countdown ends or a story condition is met. Dispatch chooses by whether the
 * argument parses as a number. Update then runs the countdown, while TestAgain checks a condition
 * after each "gamevar-changed" event.
 */
using System.Globalization;

namespace Clv;

/// <summary><c>Wait seconds</c>: waits for a time. <c>Wait condition</c>: waits until the condition is met.</summary>
public class WaitTask : BlockingTask
{
    public string test;
    public float timeout;
    public bool useTimeout;

    public override void Dispatch()
    {
        if (args.Count != 1)
        {
            ReportError("timeout or condition must be specified: ");
            return;
        }
        // The invariant culture reads "2.5" as two and a half whatever the system's language.
        useTimeout = float.TryParse(args[0], NumberStyles.Float, CultureInfo.InvariantCulture, out timeout);
        if (useTimeout) return;
        test = args[0];
        if (GameStateManager.CheckCondition(test, false)) Complete();
        else EventManager.AddEventListener("gamevar-changed", TestAgain);
    }

    void TestAgain()
    {
        if (!GameStateManager.CheckCondition(test, false)) return;
        // Removed before completing, so that later variable changes cannot complete the task
        // again.
        EventManager.RemoveEventListener("gamevar-changed", TestAgain);
        Complete();
    }

    public override void Update()
    {
        if (!useTimeout) return;
        timeout = TimeUtils.CountDown(timeout);
        if (timeout == 0) Complete();
    }
}
