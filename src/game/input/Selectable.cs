namespace Clv;

/// <summary>A place on the screen that the gamepad can go to. Its owner may offer Focus, Defocus and Action.</summary>
public partial class Selectable
{
    const float DefaultPriority = 8192;

    public static int count;
    /// <summary>The one of the highest priority.</summary>
    public static Selectable top;
    public static Selectable head, tail;
    /// <summary>The one that the gamepad is on.</summary>
    public static Selectable active;
    /// <summary>The owners hear of it; otherwise the focus moves silently.</summary>
    public static bool enabled;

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
            head = tail = top = active = this;
            Focus(true);
        }
        else
        {
            prev = tail;
            tail = tail.next = this;
        }
        count++;
        this.priority = priority;
    }

    /// <summary>Raising it above the others takes the focus; lowering it takes none away.</summary>
    public float priority
    {
        get => _priority;
        set
        {
            if (value == _priority) return;
            _priority = value;
            if (value > top.priority)
            {
                top.Defocus();
                active = top = this;
                Focus(false);
            }
            if (value > active.priority) GoTo(this, true);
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
        if (this != active) return;
        Defocus();
        active = top;
        top.Focus(true);
    }

    static IEnumerable<Selectable> All()
    {
        for (var s = head; s != null; s = s.next) yield return s;
    }

    /// <summary>A forgotten list's members no longer count.</summary>
    static bool Holds(Selectable one) => All().Contains(one);

    static void GoTo(Selectable one, bool auto)
    {
        active.Defocus();
        active = one;
        one.Focus(auto);
    }

    public override string ToString() => $"{name} ({priority})";

    // ---- what the gamepad asks for

    public static void Select(Vector2 dir) => _Select(dir, 45, 2);

    /// <summary>Looks for the next one within a cone, then within wider ones.</summary>
    public static void _Select(Vector2 dir, float max, int count)
    {
        for (; count > 0 && active != null; count--, max += 45)
        {
            var selector = new Selector<Selectable>(active.rect.Center, dir, max);
            foreach (var s in All())
                if (s != active) selector.Add(s, s.rect.Center);
            if (selector.Nearest() is not { } found) continue;
            Move(found);
            return;
        }
    }

    public static void Cycle(float dir)
    {
        if (active == null) return;
        var cycler = new Cycler<Selectable>(Vector2.Zero, Vector2.UnitX);
        foreach (var s in All()) cycler.Add(s, s.rect.Center + new Vector2(s.index, 0), s == active);
        Move(dir < 0 ? cycler.Prev() : cycler.Next());
    }

    static void Move(Selectable one)
    {
        GoTo(one, false);
        if (AudioManager.main.Exists()) AudioManager.PlayHoverSound();
    }

    public static void Exec()
    {
        if (active == null) return;
        if (AudioManager.main.Exists()) AudioManager.PlayClickSound();
        active.Action();
    }

    /// <summary>Forgets them all without a word.</summary>
    public static void Clear()
    {
        head = tail = top = active = null;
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
