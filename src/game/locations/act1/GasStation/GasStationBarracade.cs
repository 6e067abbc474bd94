namespace Clv;

/// <summary>The passage behind the gamers' table. It is open once the player has ended their game.</summary>
public class GasStationBarracade : VexelBehavior
{
    void OnTriggerStay(Collider other) => Open(other, NavMeshUtils.EnableLayer);
    void OnTriggerExit(Collider other) => Open(other, NavMeshUtils.DisableLayer);

    static void Open(Collider other, Action<NavAgent, NavMeshLayer> change)
    {
        if (other.node.tag != "Player" || !GameStateManager.CheckCondition("picked-up-d20")) return;
        if (other.node.GetInParents<NavAgent>() is { } agent) change(agent, NavMeshLayer.Conditional);
    }
}
