namespace Clv;

/// <summary>Enables the surfaces that can be pressed: those of the deck, or those of the cabin.</summary>
public class TugboatNavigation : VexelBehavior
{
    public List<Node> deckNavTargets = [], insideNavTargets = [];

    protected override void Start()
    {
        EventManager.AddEventListener("used-deck-door", OnUsedDeckDoor);
        OnUsedDeckDoor();
    }

    public void Snap() => OnUsedDeckDoor();

    public void OnUsedDeckDoor()
    {
        bool isInside = GameStateManager.CheckCondition("temp:tugboat-inside");
        foreach (var target in deckNavTargets) target.IsActive = !isInside;
        foreach (var target in insideNavTargets) target.IsActive = isInside;
    }
}
