using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Copies nodes with their components and the lists in these. References between them lead to the copies; all other objects are shared.</summary>
sealed class Copier
{
    readonly Dictionary<object, object> copies = [];

    public Node Copy(Node original, Node parent)
    {
        var copy = CopyNodes(original, parent);
        foreach (var (source, target) in copies.ToArray())
            if (source is Component component) CopyFields(component, (Component)target);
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
            IsActive = original.IsActive,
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

    /// <summary>Copies public fields, and the properties for which this is safe. <see cref="Component.OnCopied"/> adds private state.</summary>
    void CopyFields(Component original, Component copy)
    {
        foreach (var member in Members.Get(original.GetType()).All)
        {
            if (member.Info is PropertyInfo property && !CanCopy(property)) continue;
            object value = member.Get(original), current = member.Get(copy);
            // Texts and images generate a mesh of their own. Equal values are not set: some properties are calculated until they are.
            if (value is Mesh && current != null || Equals(value, current)) continue;
            value = CopyValue(value);
            if (member.CanSet) member.Set(copy, value);
            else if (value is IList entries && current is IList target)
            {
                target.Clear();
                foreach (object entry in entries) target.Add(entry);
            }
        }
        copy.OnCopied(original);
    }

    /// <summary>Whether to copy the property. Setters of behaviours are only called if they do nothing but store the value.</summary>
    static bool CanCopy(PropertyInfo property)
    {
        var owner = property.DeclaringType;
        if (property.SetMethod?.IsPublic != true || owner == typeof(Component) || owner == typeof(Renderer)) return false;
        return !owner.IsSubclassOf(typeof(Behaviour)) || property.SetMethod.IsDefined(typeof(CompilerGeneratedAttribute));
    }

    object CopyValue(object value)
    {
        if (value == null || value is string || value.GetType().IsPrimitive) return value;
        if (copies.TryGetValue(value, out object copy)) return copy;
        if (value is not IList list || !Values.IsList(value.GetType(), out _)) return value;
        return Values.CreateList(value.GetType(), [.. list.Cast<object>().Select(CopyValue)]);
    }
}
