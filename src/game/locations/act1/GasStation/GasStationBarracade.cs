namespace Clv;

/// <summary>The passage behind the gamers' table. It is open once the player has taken the die, which ends their game.</summary>
public class GasStationBarracade : VexelBehavior
{
    void OnTriggerStay(Collider other) => ChangePassage(other, NavMeshUtils.EnableLayer);
    void OnTriggerExit(Collider other) => ChangePassage(other, NavMeshUtils.DisableLayer);

    static void ChangePassage(Collider other, Action<NavAgent, NavMeshLayer> changeLayer)
    {
        if (other.node.tag != "Player" || !GameStateManager.CheckCondition("picked-up-d20")) return;
        if (other.node.GetInParents<NavAgent>() is { } agent) changeLayer(agent, NavMeshLayer.Conditional);
    }
}
