using System.Globalization;

namespace Clv;

/// <summary>An action that the gamepad can select. The one with the highest priority gets the focus first.</summary>
public interface IPrioritized
{
    float priority { get; set; }
}

// Locations define in lines of text which actions the gamepad selects first.
// A line contains actors, "Actor" or "Actor.action", or nodes with a ScreenAction, separated by commas. A number before them is their priority.
public partial class Selectable
{
    /// <summary>Assigns priorities from the last line to the first, each a step higher than the one before, unless the line has a number. Returns the priority for a further line, with a step left free.</summary>
    public static float Prioritize(string[] lookups, float initial, float step, bool _relativeToFirst)
    {
        // The first action found can be a reference that only provides the initial priority.
        bool hasStart = !_relativeToFirst;
        for (int i = lookups.Length - 1; i >= 0; i--)
        {
            if (lookups[i].StartsWith('#')) continue;
            string names = lookups[i].Trim();
            bool hasNumber = TryReadNumber(ref names, out float value), isAssigned = false;
            foreach (string name in names.Split(',', StringSplitOptions.TrimEntries))
            {
                var (actor, actions) = FindActions(name);
                foreach (var action in actions)
                {
                    if (!hasStart)
                    {
                        initial = action.priority + step;
                        hasStart = true;
                        if (name.Contains('.')) break;
                        continue;
                    }
                    if (hasNumber) initial = value;
                    else isAssigned = true;
                    action.priority = initial;
                }
                actor?.UpdatePriorities();
            }
            if (isAssigned || hasNumber) initial += step;
        }
        return initial + step;
    }

    static bool TryReadNumber(ref string line, out float value)
    {
        value = 0;
        int blank = line.IndexOf(' ');
        if (blank < 0 || !float.TryParse(line[..blank], CultureInfo.InvariantCulture, out value)) return false;
        line = line[(blank + 1)..];
        return true;
    }

    static (Actor, IEnumerable<IPrioritized>) FindActions(string name)
    {
        int dot = name.LastIndexOf('.');
        string action = dot < 0 ? "" : name[(dot + 1)..];
        var node = Stage.Find("/" + (dot < 0 ? name : name[..dot]));
        if (node?.Get<Actor>() is { } actor) return (actor, node.GetAll<ActorAction>().Where(a => action == "" || a.action == action));
        return (null, node?.GetAll<ScreenAction>() ?? []);
    }

    public static float Prioritize(string lookups, float initial, float step) =>
        Prioritize(lookups.Split(["\r\n", "\n"], StringSplitOptions.RemoveEmptyEntries), initial, step, false);

    /// <summary>Places the actions above the first action of the reference, whose priority doesn't change. A negative step places them below it.</summary>
    public static float PrioritizeRelative(string[] lookup, string reference, float step) => Prioritize([.. lookup, reference], 0, step, true);
    public static float PrioritizeRelative(string lookup, string reference, float step) => PrioritizeRelative([lookup], reference, step);

    public static float PrioritizeHighest(string[] lookup, float step) =>
        Prioritize(lookup, Stage.FindAll<ActorAction>().Select(a => a.priority).DefaultIfEmpty(float.NegativeInfinity).Max() + step, step, false);
    public static float PrioritizeHighest(string lookup, float step) => PrioritizeHighest([lookup], step);

    /// <summary>With a negative step, the actions are placed below those of all actors.</summary>
    public static float PrioritizeLowest(string[] lookup, float step) =>
        Prioritize(lookup, Stage.FindAll<ActorAction>().Select(a => a.priority).DefaultIfEmpty(float.PositiveInfinity).Min() + step, step, false);
    public static float PrioritizeLowest(string lookup, float step) => PrioritizeLowest([lookup], step);

    public static float PrioritizeSame(string[] lookup, string reference) => PrioritizeRelative(lookup, reference, 0);
    public static float PrioritizeSame(string lookup, string reference) => PrioritizeSame([lookup], reference);
}
