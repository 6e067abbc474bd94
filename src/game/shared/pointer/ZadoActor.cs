namespace Clv;

/// <summary>What a scene's own pointer is on, for as long as this is enabled.</summary>
public class ZadoActor : VexelBehavior
{
    public static ZadoActor active;

    protected override void OnEnabled() => active = this;

    protected override void OnDisabled()
    {
        if (active == this) active = null;
    }
}
