using System.Reflection;

namespace Engine;

/// <summary>Calls methods by name. The methods of each type are collected once, at first use.</summary>
public static class Messages
{
    /// <summary>All methods of a type with the same name.</summary>
    sealed class MethodGroup
    {
        public MethodInvoker plain;
        public readonly List<(Type type, MethodInvoker call)> taking = [];
    }

    static readonly Dictionary<Type, Dictionary<string, MethodGroup>> tables = [];
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static bool Send(Node node, string operation, object argument = null)
    {
        if (!node.activeInScene || node.IsDestroyed) return false;
        bool heard = false;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Behaviour { created: true, IsDestroyed: false } behaviour)
                heard |= Call(behaviour, operation, argument);
        return heard;
    }

    /// <summary>Calls a method of one object. A method that takes the argument is preferred to one without parameters.</summary>
    public static bool Call(object target, string operation, object argument = null)
    {
        if (!Table(target.GetType()).TryGetValue(operation, out var found)) return false;
        var call = Choose(found, argument, out bool takes);
        if (call == null) return false;
        try
        {
            if (takes) call.Invoke(target, argument);
            else call.Invoke(target);
        }
        catch (Exception failure)
        {
            Log.Failure(failure, $"{target}.{operation}");
        }
        return true;
    }

    /// <summary>Whether a type has a method with this name that takes an argument of that type, or none.</summary>
    public static bool Accepts(Type type, string operation, Type argument = null)
    {
        if (!Table(type).TryGetValue(operation, out var found)) return false;
        return found.plain != null || argument != null && found.taking.Any(t => t.type.IsAssignableFrom(argument));
    }

    public static bool HasMethod(Type type, string operation) => Table(type).ContainsKey(operation);

    static MethodInvoker Choose(MethodGroup operation, object argument, out bool takes)
    {
        takes = argument != null;
        if (argument != null)
            foreach (var (type, call) in operation.taking)
                if (type.IsInstanceOfType(argument)) return call;
        takes = false;
        return operation.plain;
    }

    static Dictionary<string, MethodGroup> Table(Type type)
    {
        if (tables.TryGetValue(type, out var table)) return table;
        table = [];
        // The most derived class comes first, so that a redefined method wins.
        for (var t = type; t != null && t != typeof(Component) && t != typeof(object); t = t.BaseType)
            foreach (var method in t.GetMethods(Own))
            {
                if (method.IsSpecialName || method.ContainsGenericParameters) continue;
                var parameters = method.GetParameters();
                if (parameters.Length > 1 && !parameters.Skip(1).All(p => p.HasDefaultValue)) continue;
                if (!table.TryGetValue(method.Name, out var operation)) table[method.Name] = operation = new MethodGroup();
                if (parameters.Length == 0) operation.plain ??= MethodInvoker.Create(method);
                else if (parameters.Length == 1)
                {
                    if (operation.taking.All(o => o.type != parameters[0].ParameterType))
                        operation.taking.Add((parameters[0].ParameterType, MethodInvoker.Create(method)));
                }
            }
        // Specific parameter types come before general ones: a string goes to the method for strings, not to the one for objects.
        foreach (var operation in table.Values)
            operation.taking.Sort((a, b) => a.type == b.type ? 0 : a.type.IsAssignableFrom(b.type) ? 1 : b.type.IsAssignableFrom(a.type) ? -1 : 0);
        return tables[type] = table;
    }
}
