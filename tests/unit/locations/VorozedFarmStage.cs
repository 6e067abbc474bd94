using Clv;

namespace Tests.Locations;

/// <summary>Base class for tests at the farm, at some point of the story and with a save slot.</summary>
public abstract class VorozedFarmStage : PlayerStage
{
    public const string RavidaAlone = "weaver-met+weaver-welcomed+vorozed-farm-lightswitch+vorozed-farm-setuptv+vorozed-farm-weaver-gone";
    public const string WithRaverav = RavidaAlone + "+vorozed-farm-seen-band+met-raverav+ravida-limp+raverav-companion";

    protected static VorozedFarm Farm => VorozedFarm.main;
    protected static Node Ravida => VorozedFarmRavida.main.node;
    protected static bool IsMet(string condition) => GameStateManager.CheckCondition(condition, false);

    /// <summary>Enters the farm with these variables of act one set to "true".</summary>
    protected static void EnterFarm(string variables = "")
    {
        EnterScene("VorozedFarm", variables);
        Stage.Play(0.5f);
    }

    protected static void TriggerAction(string actor, string action) => Stage.Find(actor).Get<Actor>().Trigger(action);
}
