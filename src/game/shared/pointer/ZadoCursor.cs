namespace Clv;

/// <summary>What points in a scene that has a pointer of its own.</summary>
public class ZadoCursor : VexelBehavior
{
    public static ZadoCursor main;

    protected override void Create() => main = main.OrNull() ?? this;
}
