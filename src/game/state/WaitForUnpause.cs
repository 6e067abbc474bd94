/*
 * Holds a coroutine for as long as GameStateManager.paused is true.
 */
namespace Clv;

public class WaitForUnpause : Wait
{
    public override bool KeepWaiting => GameStateManager.paused;
}
