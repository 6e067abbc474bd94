namespace Clv;

/// <summary>Shows some objects and hides others while the player character is in this volume and the condition is met.</summary>
public class TugboatToggle : VexelBehavior
{
    public string condition = "";
    public List<Node> enabledObjects = [], disabledObjects = [];
    public bool havePlayer, lastHavePlayer;

    protected override void Start() => Show(false);

    protected override void PhysicsStep() => havePlayer = false;

    void OnTriggerStay(Collider other) => havePlayer |= other.node.tag == "Player" && GameStateManager.CheckCondition(condition, true);

    protected override void LateUpdate()
    {
        if (havePlayer != lastHavePlayer) Show(havePlayer);
        lastHavePlayer = havePlayer;
    }

    void Show(bool isPresent)
    {
        foreach (var target in enabledObjects) target.IsActive = isPresent;
        foreach (var target in disabledObjects) target.IsActive = !isPresent;
    }
}
