namespace Engine;

/// <summary>Sets the order in which behaviours are created, started and called within a frame: lower numbers first, 0 by default.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int number) : Attribute
{
    public int Number { get; } = number;
}
