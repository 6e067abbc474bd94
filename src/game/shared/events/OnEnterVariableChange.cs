namespace Clv;

/// <summary>Sets a variable when a certain node, or any node with a certain tag, enters its volume.</summary>
public class OnEnterVariableChange : VexelBehavior
{
    public string targetTag;
    public Node target;
    public string variableName, value, condition;
    public bool save;

    void OnTriggerEnter(Collider other)
    {
        bool isTarget = target.Exists() && other.node == target || !string.IsNullOrEmpty(targetTag) && other.node.tag == targetTag;
        if (!isTarget || !GameStateManager.CheckCondition(condition, true)) return;
        GameStateManager.SetGameVar(variableName, value, true);
        if (save) GameStateManager.Save();
        DebugManager.Log("flag set: " + variableName, DebugMask.State);
    }
}
