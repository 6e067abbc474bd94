namespace Clv;

/// <summary>Waits for a number of seconds. Time during which the game is paused does not count.</summary>
public class PausableWaitForSeconds(float timeout) : Wait
{
    float timeout = timeout;

    public override bool KeepWaiting
    {
        get
        {
            if (!GameStateManager.paused) timeout = TimeUtils.CountDown(timeout);
            return timeout > 0;
        }
    }
}
