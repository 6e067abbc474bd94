namespace Clv;

/// <summary>Waits for seconds of game time, which do not pass while the game is paused.</summary>
public class PausableWaitForSeconds(float timeout) : Wait
{
    float timeout = timeout;

    public override bool keepWaiting
    {
        get
        {
            if (!GameStateManager.paused) timeout = TimeUtils.CountDown(timeout);
            return timeout > 0;
        }
    }
}
