namespace Clv;

/// <summary>A place on the screen that the gamepad can go to. Its owner may offer Focus, Defocus and Action.</summary>
public partial class Selectable
{
    const float DefaultPriority = 8192;
    /// <summary>The priority of what nobody comes to by himself: it waits until the player goes there.</summary>
    public const float Waiting = float.NegativeInfinity;

    public static int count;
    /// <summary>The one of the highest priority.</summary>
    public static Selectable top;
    public static Selectable head, tail;
    /// <summary>The one that the gamepad is on, if it is on any.</summary>
    public static Selectable active;
    /// <summary>The owners hear of it; otherwise the focus moves silently.</summary>
    public static bool enabled;
    /// <summary>Whose place the player has gone to by hand. It keeps the focus until he uses it, and has it back when a menu has covered it.</summary>
    static object chosen;
    static bool isChosen => chosen != null && chosen.Equals(active?.context);

    public Selectable prev, next;
    public object context;
    public string name;
    /// <summary>In shares of the view, kept up to date by the owner.</summary>
    public Rect rect;
    /// <summary>Puts neighbours in order where their places do not.</summary>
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
            if (priority != Waiting) GoTo(this, true);
        }
        else
        {
            prev = tail;
            tail = tail.next = this;
        }
        count++;
        this.priority = priority;
        if (context.Equals(chosen) && active != this) GoTo(this, true);
    }

    /// <summary>Raising it above the others takes the focus, unless the player has chosen; lowering it takes none away.</summary>
    public float priority
    {
        get => _priority;
        set
        {
            if (value == _priority) return;
            _priority = value;
            if (isChosen)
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
            if (value > (active?.priority ?? Waiting)) GoTo(this, true);
        }
    }

    public void Focus(bool auto) => Tell("Focus", auto);
    public void Defocus() => Tell("Defocus");
    public void Action() => Tell("Action");

    void Tell(string operation, object argument = null)
    {
        if (enabled && context.Exists()) Messages.Call(context, operation, argument);
    }

    /// <summary>What it stood for is gone.</summary>
    public void Expire()
    {
        if (context == null) return;
        if (Holds(this)) Leave();
        context = null;
    }

    void Leave()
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
        if (this == top) top = All().MaxBy(s => s.priority);
        if (this == active) GoToTop();
    }

    /// <summary>Whoever is busy begins anew afterwards: one press too many does not do once more what he had chosen before.</summary>
    public static void ResetChoice()
    {
        chosen = null;
        if (active?.priority == Waiting) GoToTop();
    }

    static void GoToTop()
    {
        var next = top.priority == Waiting ? null : top;
        if (next != active) GoTo(next, true);
    }

    static IEnumerable<Selectable> All()
    {
        for (var s = head; s != null; s = s.next) yield return s;
    }

    /// <summary>A forgotten list's members no longer count.</summary>
    static bool Holds(Selectable one) => All().Contains(one);

    static void GoTo(Selectable one, bool auto)
    {
        active?.Defocus();
        active = one;
        one?.Focus(auto);
    }

    public override string ToString() => $"{name} ({priority})";

    // ---- what the gamepad asks for

    public static void Select(Vector2 dir) => _Select(dir, 45, 2);

    /// <summary>Looks for the next one within a cone, then within wider ones. Whoever is on none yet looks from where the player stands, and finds one.</summary>
    public static void _Select(Vector2 dir, float max, int count)
    {
        var from = active?.rect.Center ?? PlayerInPicture;
        if (active == null) count += 2;
        for (; count > 0; count--, max += 45)
        {
            var selector = new Selector<Selectable>(from, dir, max);
            foreach (var s in All())
                if (s != active) selector.Add(s, s.rect.Center);
            if (selector.Nearest() is not { } found) continue;
            Move(found);
            return;
        }
    }

    static Vector2 PlayerInPicture =>
        Marker.main.OrNull()?.body is { } player && Camera.Main is { } camera ? Vector.ToVector2(camera.WorldToViewport(player.Position)) : new Vector2(0.5f);

    public static void Cycle(float dir)
    {
        if (head == null) return;
        var cycler = new Cycler<Selectable>(Vector2.Zero, Vector2.UnitX);
        foreach (var s in All()) cycler.Add(s, s.rect.Center + new Vector2(s.index, 0), s == active);
        if (active == null) cycler.Add(null, PlayerInPicture, true);
        Move(dir < 0 ? cycler.Prev() : cycler.Next());
    }

    static void Move(Selectable one)
    {
        GoTo(one, false);
        chosen = one.context;
        if (AudioManager.main.Exists()) AudioManager.PlayHoverSound();
    }

    public static void Exec()
    {
        if (active == null) return;
        if (AudioManager.main.Exists()) AudioManager.PlayClickSound();
        chosen = null;
        active.Action();
    }

    /// <summary>Forgets them all without a word.</summary>
    public static void Clear()
    {
        head = tail = top = active = null;
        chosen = null;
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
