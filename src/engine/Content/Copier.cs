using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>Copies nodes with their components. What they hold of each other is replaced by the copies, everything else is shared.</summary>
sealed class Copier
{
    readonly Dictionary<object, object> copies = [];

    public Node Copy(Node original, Node parent)
    {
        var copy = CopyNodes(original, parent);
        foreach (var (from, to) in copies.ToArray())
            if (from is Component) CopyFields(from, to, from.GetType());
        return copy;
    }

    Node CopyNodes(Node original, Node parent)
    {
        var copy = new Node(original.name, parent)
        {
            tag = original.tag,
            layer = original.layer,
            source = original.source,
            LocalPosition = original.LocalPosition,
            LocalRotation = original.LocalRotation,
            LocalScale = original.LocalScale,
            Active = original.Active,
        };
        copies[original] = copy;
        foreach (var component in original.Components)
        {
            if (component.IsDestroyed) continue;
            var added = copy.Add(component.GetType());
            added.enabled = component.enabled;
            copies[component] = added;
        }
        foreach (var child in original.Children)
            if (!child.IsDestroyed) CopyNodes(child, copy);
        return copy;
    }

    /// <summary>Public fields and plain properties are what a scene file could have set; a component adds what it keeps to itself.</summary>
    void CopyFields(object from, object to, Type type)
    {
        for (var t = type; t != typeof(object) && t != typeof(Component) && t != typeof(Behaviour); t = t.BaseType)
            foreach (var field in t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                bool plain = field.Name.StartsWith('<') && t.GetProperty(field.Name[1..field.Name.IndexOf('>')])?.SetMethod?.IsPublic == true;
                if (!field.IsPublic && !plain) continue;
                object value = CopyValue(field.GetValue(from));
                if (!field.IsInitOnly) field.SetValue(to, value);
                else if (value is IList entries && field.GetValue(to) is IList own)
                {
                    own.Clear();
                    foreach (object entry in entries) own.Add(entry);
                }
            }
        if (from is Component original) ((Component)to).Copied(original);
    }

    object CopyValue(object value)
    {
        if (value == null || value is string || value.GetType().IsPrimitive) return value;
        if (copies.TryGetValue(value, out object copy)) return copy;
        if (value is not IList list || !Values.IsList(value.GetType(), out _)) return value;
        return Values.List(value.GetType(), [.. list.Cast<object>().Select(CopyValue)]);
    }
}
