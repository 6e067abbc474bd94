namespace Clv.UI.Modern;

// Each action can be selected by gamepad while the tab is fully visible.
public partial class ActorTab
{
    sealed record Place(ActorTab tab, ActorTabAction action)
    {
        public void Focus() => action.isFocused = true;
        public void Defocus() => action.isFocused = false;
        public void Action() => tab.Activate(action);
        public override string ToString() => tab.node.name;
    }

    float[] priorities = [];
    Selectable[] places = [];

    public void SetPriorities(float[] priorities)
    {
        this.priorities = priorities;
        for (int i = 0; i < places.Length; i++) places[i].priority = Priority(i);
    }

    float Priority(int index) => index < priorities.Length ? priorities[index] : 0;

    void OfferPlaces()
    {
        if (places.Length == 0) places = [.. actions.Select((action, i) => new Selectable(new Place(this, action), Priority(i), i))];
        var size = ScaledSize / Canvas.Size;
        var corner = GetViewportPosition() - size / 2;
        size.X /= places.Length;
        for (int i = 0; i < places.Length; i++) places[i].rect = new Rect(corner.X + i * size.X, corner.Y, size.X, size.Y);
    }

    void WithdrawPlaces()
    {
        foreach (var place in places) place.Expire();
        places = [];
    }
}
