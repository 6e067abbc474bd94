/*
 * Turns the actor and its marker hint on or off together by the circuit breaker condition, and
 * lights the glow between action lock and release.
 */
namespace Clv;

/// <summary>The computer in the basement, which needs power.</summary>
public class GasStationComputer : StoryBehavior
{
    public Actor actor;
    public Node markerHint;

    protected override void ApplyStoryState() => actor.enabled = markerHint.IsActive = IsMetOrEmpty("reset-circuit-breaker");

    public void OnActionLock() => GasStation.main.ComputerGlowOn();
    public void OnActionRelease() => GasStation.main.ComputerGlowOff();
}
