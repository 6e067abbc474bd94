namespace Clv;

/// <summary>A place on the screen that the gamepad can go to, standing for its owner.</summary>
public class Selectable
{
    public static int count;
    public static Selectable top, head, tail, active;
    public static bool enabled;

    public Selectable prev, next;
    public object context;
    public string name;
    /// <summary>In shares of the view.</summary>
    public Rect rect;
    public int index;

    public Selectable(object context, float priority, int index)
    {
        this.context = context;
        this.priority = priority;
        this.index = index;
    }

    public float priority { get; set; }
    public void Focus(bool auto) { }
    public void Defocus() { }
    public void Action() { }
    public void Expire() { }

    public static void Select(Vector2 dir) { }
    public static void Cycle(float dir) { }
    public static void Exec() { }
    public static void Clear() { }
    public static void Enable() { }
    public static void Disable() { }
    public static float Prioritize(string[] lookups, float initial, float step, bool _relativeToFirst) => 0;
    public static float Prioritize(string lookups, float initial, float step) => 0;
    public static float PrioritizeRelative(string[] lookup, string reference, float step) => 0;
    public static float PrioritizeRelative(string lookup, string reference, float step) => 0;
    public static float PrioritizeHighest(string[] lookup, float step) => 0;
    public static float PrioritizeHighest(string lookup, float step) => 0;
    public static float PrioritizeLowest(string[] lookup, float step) => 0;
    public static float PrioritizeLowest(string lookup, float step) => 0;
    public static float PrioritizeSame(string[] lookup, string reference) => 0;
    public static float PrioritizeSame(string lookup, string reference) => 0;
}
