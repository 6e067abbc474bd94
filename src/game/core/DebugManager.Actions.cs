using System.Reflection;
using System.Text.RegularExpressions;

namespace Clv;

// Debug actions: components add them, and the DebugBar lists them.
public partial class DebugManager
{
    public readonly OrderedDictionary<string, DebugAction> actions = [];
    public Action actionsUpdated = () => { };

    public static DebugAction AddAction(string name, Action action) => main.StoreAction(new DebugAction { name = name, action = action });

    /// <summary>Adds the marked methods of an object. A method that returns a bool is a switch: it receives its current state and returns the new one.</summary>
    public static void Register(object obj)
    {
        foreach (var method in obj.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            foreach (var attribute in method.GetCustomAttributes<DebugActionAttribute>())
            {
                var action = new DebugAction { name = attribute.name ?? GetLabel(method.Name), state = attribute.initial };
                action.toggle = attribute.toggle || method.ReturnType == typeof(bool);
                action.action = action.toggle
                    ? () => action.state = (bool)method.Invoke(obj, [action.state])
                    : () => method.Invoke(obj, null);
                main.StoreAction(action);
            }
    }

    DebugAction StoreAction(DebugAction action)
    {
        actions[action.name] = action;
        actionsUpdated();
        return action;
    }

    /// <summary>Turns a method name into a label: "ToggleNavMeshAgents" becomes "Nav Mesh Agents".</summary>
    static string GetLabel(string method) => InnerCapital().Replace(method.StartsWith("Toggle") ? method["Toggle".Length..] : method, " $1");

    [GeneratedRegex(@"(\B[A-Z])")]
    private static partial Regex InnerCapital();
}
