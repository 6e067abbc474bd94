using Clv;

namespace Tests.Locations;

/// <summary>Base class for tests at the gas station, at some point of the story and with a save slot.</summary>
public abstract class GasStationStage : PlayerStage
{
    protected const string Night = "met-joseph+lamp-given+met-gamers+picked-up-d20+reset-circuit-breaker";

    protected static GasStation Station => GasStation.main;
    protected static GasStationRavida Ravida => GasStationRavida.main;
    protected static bool IsMet(string condition) => GameStateManager.CheckCondition(condition, false);

    /// <summary>Enters the station with these variables of act one set to "true".</summary>
    protected static void EnterStation(string variables = "", GameStateManager.Act act = GameStateManager.Act.ActOne) => EnterScene("GasStation", variables, act);
}
