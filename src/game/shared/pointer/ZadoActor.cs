namespace Clv;

/// <summary>Marks its node as the object under a scene's own pointer, while it is enabled.</summary>
public class ZadoActor : VexelBehavior
{
    public static ZadoActor active;

    protected override void OnEnabled() => active = this;

    protected override void OnDisabled()
    {
        if (active == this) active = null;
    }
}
