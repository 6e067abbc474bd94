using System.Reflection;

namespace Engine;

/// <summary>Calls methods by name. The methods of each type are collected once, at first use.</summary>
public static class Messages
{
    /// <summary>The methods of a type that have the same name and at most one parameter.</summary>
    sealed class MethodGroup
    {
        public MethodInvoker WithoutArgument;
        public readonly List<(Type type, MethodInvoker call)> WithArgument = [];
    }

    static readonly Dictionary<Type, Dictionary<string, MethodGroup>> tables = [];
    const BindingFlags DeclaredMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static bool Send(Node node, string method, object argument = null)
    {
        if (!node.isActiveInScene || node.IsDestroyed) return false;
        bool wasHandled = false;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Behaviour { isCreated: true, IsDestroyed: false } behaviour)
                wasHandled |= Call(behaviour, method, argument);
        return wasHandled;
    }

    /// <summary>Calls a method of one object. A method that takes the argument is preferred to one without parameters.</summary>
    public static bool Call(object target, string method, object argument = null)
    {
        if (!GetTable(target.GetType()).TryGetValue(method, out var found)) return false;
        var call = Choose(found, argument, out bool takesArgument);
        if (call == null) return false;
        try
        {
            if (takesArgument) call.Invoke(target, argument);
            else call.Invoke(target);
        }
        catch (Exception failure)
        {
            Log.Failure(failure, $"{target}.{method}");
        }
        return true;
    }

    /// <summary>Whether a type has a method with this name that takes an argument of that type, or none.</summary>
    public static bool Accepts(Type type, string method, Type argument = null)
    {
        if (!GetTable(type).TryGetValue(method, out var found)) return false;
        return found.WithoutArgument != null || argument != null && found.WithArgument.Any(t => t.type.IsAssignableFrom(argument));
    }

    public static bool HasMethod(Type type, string method) => GetTable(type).ContainsKey(method);

    static MethodInvoker Choose(MethodGroup group, object argument, out bool takesArgument)
    {
        takesArgument = argument != null;
        if (argument != null)
            foreach (var (type, call) in group.WithArgument)
                if (type.IsInstanceOfType(argument)) return call;
        takesArgument = false;
        return group.WithoutArgument;
    }

    static Dictionary<string, MethodGroup> GetTable(Type type)
    {
        if (tables.TryGetValue(type, out var table)) return table;
        table = [];
        // The most derived class comes first, so that a redefined method wins.
        for (var t = type; t != null && t != typeof(Component) && t != typeof(object); t = t.BaseType)
            foreach (var method in t.GetMethods(DeclaredMembers))
            {
                if (method.IsSpecialName || method.ContainsGenericParameters) continue;
                var parameters = method.GetParameters();
                if (parameters.Length > 1 && !parameters.Skip(1).All(p => p.HasDefaultValue)) continue;
                if (!table.TryGetValue(method.Name, out var group)) table[method.Name] = group = new MethodGroup();
                if (parameters.Length == 0) group.WithoutArgument ??= MethodInvoker.Create(method);
                else if (parameters.Length == 1)
                {
                    if (group.WithArgument.All(o => o.type != parameters[0].ParameterType))
                        group.WithArgument.Add((parameters[0].ParameterType, MethodInvoker.Create(method)));
                }
            }
        // Specific parameter types come before general ones: a string goes to the method for strings, not to the one for objects.
        foreach (var group in table.Values)
            group.WithArgument.Sort((a, b) => a.type == b.type ? 0 : a.type.IsAssignableFrom(b.type) ? 1 : b.type.IsAssignableFrom(a.type) ? -1 : 0);
        return tables[type] = table;
    }
}
