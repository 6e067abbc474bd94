namespace Clv;

/// <summary>The cursor of a radio station, where there is one.</summary>
public class ZadoCursor : VexelBehavior
{
    public static ZadoCursor main;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
    }
}

/// <summary>Somebody at a radio station; the one who was switched on last is the one who acts.</summary>
public class ZadoActor : VexelBehavior
{
    public static ZadoActor active;

    protected override void Enabled() => active = this;

    protected override void Disabled()
    {
        if (active == this) active = null;
    }
}
