namespace Clv;

// The gamepad can select each action symbol while the tab accepts input.
public partial class Tab
{
    public sealed class Endpoint(Tab tab, int index)
    {
        /// <summary>Seconds before the hint appears if <see cref="Focus"/> is called with "auto".</summary>
        const float delay = 0.25f;
        static readonly Vector2 inset = new(4);

        public string action = tab.actions[index];
        public Rect rect;
        /// <summary>Smaller than the symbol's area, so that the hint does not touch the name above.</summary>
        Rect HintRect => Rect.Between(rect.Min + inset * View.frag, rect.Max - inset * View.frag);
        public Hint hint;
        public Selectable selectable;

        public void Focus(bool auto)
        {
            tab.selected = index;
            hint = Hint.Drop(HintRect, auto ? delay : 0);
        }

        public void Follow()
        {
            if (hint.Exists()) hint.rect = HintRect;
        }

        public void Defocus()
        {
            tab.selected = -1;
            hint.OrNull()?.Clear();
            hint = null;
        }

        public void Action()
        {
            hint.OrNull()?.Action();
            tab.Action();
        }

        public override string ToString() => tab.node.name;
    }

    public float[] priorities = [];
    Endpoint[] endpoints = [];

    public void SetPriorities(float[] priorities)
    {
        this.priorities = priorities;
        for (int i = 0; i < endpoints.Length; i++)
            if (endpoints[i].selectable is { } selectable) selectable.priority = GetPriority(i);
    }

    float GetPriority(int index) => index < priorities.Length ? priorities[index] : 0;

    /// <summary>Keeps the endpoints, so that the gamepad returns to the same symbol after a menu has covered the tab.</summary>
    void RemoveSelectables()
    {
        foreach (var endpoint in endpoints)
        {
            endpoint.selectable?.Expire();
            endpoint.selectable = null;
        }
    }

    /// <summary>Updates the endpoints, because the actor may offer other actions by now.</summary>
    void Rebind()
    {
        if (endpoints.Length != actions.Length)
        {
            RemoveSelectables();
            endpoints = [.. actions.Select((_, i) => new Endpoint(this, i))];
        }
        for (int i = 0; i < endpoints.Length; i++) endpoints[i].action = actions[i];
    }

    /// <summary>Each symbol has a square area.</summary>
    void UpdateSelectables()
    {
        var cell = new Vector2(options.height) * View.frag;
        var corner = Vector.ToVector2(node.Position) + options.offset * View.frag;
        for (int i = 0; i < endpoints.Length; i++)
        {
            var endpoint = endpoints[i];
            endpoint.rect = new Rect(corner.X + i * cell.X, corner.Y, cell.X, cell.Y);
            endpoint.selectable ??= new Selectable(endpoint, GetPriority(i), 0);
            endpoint.selectable.rect = endpoint.rect;
            endpoint.Follow();
        }
    }
}
