namespace Clv;

public class WaitForUnpause : Wait
{
    public override bool keepWaiting => GameStateManager.paused;
}
