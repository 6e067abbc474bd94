namespace Clv;

/// <summary>An area of the screen that the gamepad can select. Its owner can have the methods Focus, Defocus and Action.</summary>
public partial class Selectable
{
    const float DefaultPriority = 8192;
    /// <summary>Priority of areas that only get the focus after the player has selected them.</summary>
    public const float ManualOnly = float.NegativeInfinity;

    public static int count;
    /// <summary>The area with the highest priority. It remains the same if its priority is lowered.</summary>
    public static Selectable top;
    public static Selectable head, tail;
    /// <summary>The selected area, or null.</summary>
    public static Selectable active;
    /// <summary>Whether owners are notified.</summary>
    public static bool enabled;
    /// <summary>Owner of the area that the player has selected. Null after the selection was used or cleared.</summary>
    static object chosenContext;
    static bool IsActiveChosen => chosenContext != null && chosenContext.Equals(active?.context);

    public Selectable prev, next;
    public object context;
    public string name;
    /// <summary>In viewport coordinates. Updated by the code that created the area.</summary>
    public Rect rect;
    /// <summary>Determines the order in <see cref="Cycle"/>. Areas with the same index are ordered by position.</summary>
    public int index;
    float _priority = DefaultPriority;

    public Selectable(object context, float priority, int index)
    {
        this.context = context;
        name = context.ToString();
        this.index = index;
        if (head == null)
        {
            head = tail = top = this;
            if (priority != ManualOnly) SetActive(this, true);
        }
        else
        {
            prev = tail;
            tail = tail.next = this;
        }
        count++;
        this.priority = priority;
        if (context.Equals(chosenContext) && active != this) SetActive(this, true);
    }

    /// <summary>Raising the priority above that of the focused area moves the focus here, unless the player has selected an area. Lowering it never removes the focus.</summary>
    public float priority
    {
        get => _priority;
        set
        {
            if (value == _priority) return;
            _priority = value;
            if (IsActiveChosen)
            {
                if (value > top.priority) top = this;
                return;
            }
            if (value > top.priority)
            {
                top.Defocus();
                active = top = this;
                Focus(false);
            }
            if (value > (active?.priority ?? ManualOnly)) SetActive(this, true);
        }
    }

    public void Focus(bool auto) => CallContext("Focus", auto);
    public void Defocus() => CallContext("Defocus");
    public void Action() => CallContext("Action");

    void CallContext(string method, object argument = null)
    {
        if (enabled && context.Exists()) Messages.Call(context, method, argument);
    }

    /// <summary>Removes the area.</summary>
    public void Expire()
    {
        if (context == null) return;
        if (IsListed(this)) Unlink();
        context = null;
    }

    void Unlink()
    {
        if (prev != null) prev.next = next;
        else head = next;
        if (next != null) next.prev = prev;
        else tail = prev;
        prev = next = null;
        count--;
        if (head == null)
        {
            active?.Defocus();
            top = active = null;
            return;
        }
        if (this == top) top = GetAll().MaxBy(s => s.priority);
        if (this == active) GoToTop();
    }

    /// <summary>Clears the player's selection. Called when an action or conversation starts, so that pressing the button once too often doesn't repeat the action afterwards.</summary>
    public static void ResetChoice()
    {
        chosenContext = null;
        if (active?.priority == ManualOnly) GoToTop();
    }

    static void GoToTop()
    {
        var next = top.priority == ManualOnly ? null : top;
        if (next != active) SetActive(next, true);
    }

    static IEnumerable<Selectable> GetAll()
    {
        for (var s = head; s != null; s = s.next) yield return s;
    }

    /// <summary>Areas that existed before <see cref="Clear"/> no longer count.</summary>
    static bool IsListed(Selectable selectable) => GetAll().Contains(selectable);

    static void SetActive(Selectable selectable, bool auto)
    {
        active?.Defocus();
        active = selectable;
        selectable?.Focus(auto);
    }

    public override string ToString() => $"{name} ({priority})";

    // ---- gamepad input

    public static void Select(Vector2 dir) => _Select(dir, 45, 2);

    /// <summary>Selects an area in the given direction, within a cone that widens if it is empty. Without a selection, the search starts at the player character, and the cone can widen to all directions.</summary>
    public static void _Select(Vector2 dir, float max, int count)
    {
        var from = active?.rect.Centre ?? PlayerViewportPosition;
        if (active == null) count += 2;
        for (; count > 0; count--, max += 45)
        {
            var selector = new Selector<Selectable>(from, dir, max);
            foreach (var s in GetAll())
                if (s != active) selector.Add(s, s.rect.Centre);
            if (selector.Nearest() is not { } nearest) continue;
            MoveTo(nearest);
            return;
        }
    }

    static Vector2 PlayerViewportPosition =>
        Marker.main.OrNull()?.body is { } player && Camera.Main is { } camera ? Vector.ToVector2(camera.WorldToViewport(player.Position)) : new Vector2(0.5f);

    public static void Cycle(float dir)
    {
        if (head == null) return;
        var cycler = new Cycler<Selectable>(Vector2.Zero, Vector2.UnitX);
        foreach (var s in GetAll()) cycler.Add(s, s.rect.Centre + new Vector2(s.index, 0), s == active);
        if (active == null) cycler.Add(null, PlayerViewportPosition, true);
        MoveTo(dir < 0 ? cycler.Prev() : cycler.Next());
    }

    static void MoveTo(Selectable selectable)
    {
        SetActive(selectable, false);
        chosenContext = selectable.context;
        if (AudioManager.main.Exists()) AudioManager.PlayHoverSound();
    }

    public static void Exec()
    {
        if (active == null) return;
        if (AudioManager.main.Exists()) AudioManager.PlayClickSound();
        chosenContext = null;
        active.Action();
    }

    /// <summary>Removes all areas without notifying their owners.</summary>
    public static void Clear()
    {
        head = tail = top = active = null;
        chosenContext = null;
        count = 0;
    }

    public static void Enable()
    {
        enabled = true;
        active?.Focus(false);
    }

    public static void Disable()
    {
        active?.Defocus();
        enabled = false;
    }
}
