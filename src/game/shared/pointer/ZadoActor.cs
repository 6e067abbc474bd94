namespace Clv;

/// <summary>The object under a scene's own pointer. Enabled for as long as the pointer is on it.</summary>
public class ZadoActor : VexelBehavior
{
    public static ZadoActor active;

    protected override void OnEnabled() => active = this;

    protected override void OnDisabled()
    {
        if (active == this) active = null;
    }
}
