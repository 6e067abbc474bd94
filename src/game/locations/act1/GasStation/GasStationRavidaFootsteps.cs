/*
 * Adds reverb to the inherited footsteps, switched by events for entering and leaving the basement
 * and for the power coming back.
 */
namespace Clv;

/// <summary>Footsteps that echo in the basement until the power is back.</summary>
public class GasStationRavidaFootsteps : CharacterFootsteps
{
    Reverb reverbComponent;

    protected override void Start()
    {
        base.Start();
        reverbComponent = Get<Reverb>();
        if (reverbComponent == null) return;
        reverbComponent.enabled = false;
        // With power the right side is false, so the reverb keeps its state, which is off.
        EventManager.AddEventListener("enter-gas-station-basement", () => reverbComponent.enabled |= !GameStateManager.CheckCondition("reset-circuit-breaker", false));
        EventManager.AddEventListener("exit-gas-station-basement", () => reverbComponent.enabled = false);
        EventManager.AddEventListener("reset-circuit-breaker", () => reverbComponent.enabled = false);
    }
}
