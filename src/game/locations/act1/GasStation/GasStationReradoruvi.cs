namespace Clv;

/// <summary>Shows Reradoruvi when the player comes back and has not met Reradoruvi yet. Until they have met, Joseph has no actions.</summary>
public class GasStationReradoruvi : VexelBehavior
{
    public bool debugShowReradoruvi;
    public Actor josephActor;

    protected override void Start()
    {
        if (DebugManager.Debug && debugShowReradoruvi)
        {
            GameStateManager.SetGameVar("left-gas-station", "true", true);
            GameStateManager.SetGameVar("met-joseph", "true", true);
        }
        if (GameStateManager.CheckCondition("left-gas-station+!met-reradoruvi", false)) josephActor.suppress = true;
        else node.IsActive = false;
        if (GameStateManager.CheckCondition("met-reradoruvi", false)) GameStateManager.SetGameVar("met-reradoruvi-and-then-left-gas-station", "true", true);
        EventManager.AddEventListener("meet-reradoruvi", () =>
        {
            josephActor.suppress = false;
            Trophies.AwardTrophy(Trophies.TrophyType.RERADORUVI);
        });
    }
}
