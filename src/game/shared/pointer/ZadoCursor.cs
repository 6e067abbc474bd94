namespace Clv;

/// <summary>The pointer of a scene that does not use the usual one.</summary>
public class ZadoCursor : VexelBehavior
{
    public static ZadoCursor main;

    protected override void Create() => main = main.OrNull() ?? this;
}
