using System.Reflection;
using System.Text.RegularExpressions;

namespace Clv;

/// <summary>Named actions, offered by the scene's behaviours and listed by the developer bar.</summary>
public partial class DebugManager
{
    public readonly OrderedDictionary<string, DebugAction> actions = [];
    public Action actionsUpdated = () => { };

    public static DebugAction AddAction(string name, Action action) => main.Offer(new DebugAction { name = name, action = action });

    /// <summary>Offers the marked methods of an object. One that returns a bool is a switch: it is given its state and answers the next.</summary>
    public static void Register(object obj)
    {
        foreach (var method in obj.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            foreach (var mark in method.GetCustomAttributes<DebugActionAttribute>())
            {
                var action = new DebugAction { name = mark.name ?? Spoken(method.Name), state = mark.initial };
                action.toggle = mark.toggle || method.ReturnType == typeof(bool);
                action.action = action.toggle
                    ? () => action.state = (bool)method.Invoke(obj, [action.state])
                    : () => method.Invoke(obj, null);
                main.Offer(action);
            }
    }

    DebugAction Offer(DebugAction action)
    {
        actions[action.name] = action;
        actionsUpdated();
        return action;
    }

    /// <summary>"ToggleNavMeshAgents" is "Nav Mesh Agents".</summary>
    static string Spoken(string method) => InnerCapital().Replace(method.StartsWith("Toggle") ? method["Toggle".Length..] : method, " $1");

    [GeneratedRegex(@"(\B[A-Z])")]
    private static partial Regex InnerCapital();
}
