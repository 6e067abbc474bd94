namespace Engine;

/// <summary>A class-wide field that holds the first of its kind in a scene: filled before "Create", unless somebody is there already.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SingletonAttribute : Attribute;
