namespace Clv;

/// <summary>The way past the gamers' table: open to whoever has ended their game.</summary>
public class GasStationBarracade : VexelBehavior
{
    protected override void Start() => EventManager.AddEventListener("grab-d20", () =>
    {
        GasStation.main.BarracadeOff();
        // Whoever is here already comes in anew.
        myCollider.enabled = false;
        Run(TimeUtils.DelayOneFrame(() => myCollider.enabled = true));
    });

    void OnTriggerEnter(Collider other) => Open(other, true);
    void OnTriggerExit(Collider other) => Open(other, false);

    static void Open(Collider other, bool open)
    {
        if (other.node.tag != "Player" || !GameStateManager.CheckCondition("picked-up-d20", false)) return;
        if (other.node.GetAbove<NavAgent>() is not { } agent) return;
        if (open) NavMeshUtils.EnableLayer(agent, NavMeshLayer.Conditional);
        else NavMeshUtils.DisableLayer(agent, NavMeshLayer.Conditional);
    }
}
