namespace Clv;

/// <summary>What was behind him is gone once he has left it behind, and does not look.</summary>
public class ForestHide : VexelBehavior
{
    /// <summary>Nothing goes before this; at once when there is none.</summary>
    public string eventName = "";
    public List<Node> objectsToHide = [];
    public bool conversationFinished, hidden;

    protected override void Start()
    {
        if (eventName == "") conversationFinished = true;
        else EventManager.AddEventListener(eventName, () => conversationFinished = true);
    }

    void OnInvisible()
    {
        if (hidden || !conversationFinished || Camera.Main is not { } camera || camera.WorldToViewport(node.Position).X >= 0) return;
        foreach (var thing in objectsToHide) thing.Active = false;
        hidden = true;
    }
}
