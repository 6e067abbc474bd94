namespace Clv;

/// <summary>Seconds of game time that stand still while the game is paused.</summary>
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
