/*
 * Offers the tab's actions to gamepad navigation. Selectables are built on the first update in
 * which the tab is wanted and fully opaque, then only moved along with it. They expire when that
 * state ends or SetActions replaces the actions, so the next update builds them anew.
 */
namespace Clv.UI.Modern;

// Each action can be selected by gamepad while the tab is fully visible.
public partial class ActorTab
{
    sealed record SelectableAction(ActorTab Tab, ActorTabAction TabAction)
    {
        public void Focus() => TabAction.isFocused = true;
        public void Defocus() => TabAction.isFocused = false;
        public void Action() => Tab.Activate(TabAction);
        public override string ToString() => Tab.node.name;
    }

    float[] priorities = [];
    Selectable[] selectables = [];

    public void SetPriorities(float[] priorities)
    {
        this.priorities = priorities;
        for (int i = 0; i < selectables.Length; i++) selectables[i].priority = GetPriority(i);
    }

    float GetPriority(int index) => index < priorities.Length ? priorities[index] : 0;

    void UpdateSelectables()
    {
        if (selectables.Length == 0) selectables = [.. actions.Select((action, i) => new Selectable(new SelectableAction(this, action), GetPriority(i), i))];
        var size = ScaledSize / Canvas.Size;
        var corner = GetViewportPosition() - size / 2;
        // The corner is taken from the whole tab before its width is split: 0.3 of the screen and
        // three actions give areas 0.1 wide. Without actions, the loop doesn't run and the
        // quotient is unused.
        size.X /= selectables.Length;
        for (int i = 0; i < selectables.Length; i++) selectables[i].rect = new Rect(corner.X + i * size.X, corner.Y, size.X, size.Y);
    }

    void RemoveSelectables()
    {
        foreach (var selectable in selectables) selectable.Expire();
        selectables = [];
    }
}
