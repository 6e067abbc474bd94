namespace Clv;

/// <summary>Hides objects as soon as this node leaves the screen on the left.</summary>
public class ForestHide : VexelBehavior
{
    /// <summary>Nothing is hidden before this event. If empty, no event is needed.</summary>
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
        foreach (var objectToHide in objectsToHide) objectToHide.IsActive = false;
        hidden = true;
    }
}
