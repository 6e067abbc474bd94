namespace Clv;

/// <summary>What a scene's own pointer is on, for as long as this is enabled.</summary>
public class ZadoActor : VexelBehavior
{
    public static ZadoActor active;

    protected override void Enabled() => active = this;

    protected override void Disabled()
    {
        if (active == this) active = null;
    }
}
