namespace Engine;

/// <summary>Marks a static field for the first component of its type in a scene. It is set before <see cref="Behaviour.Create"/>, unless it already refers to one.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SingletonAttribute : Attribute;
