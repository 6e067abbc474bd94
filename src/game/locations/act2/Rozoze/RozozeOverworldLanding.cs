namespace Clv;

/// <summary>As long as the stick is held she stays high above a place. So whoever steers by it is offered to land from up there, too.</summary>
public class RozozeOverworldLanding : VexelBehavior
{
    public BoxCollider above;

    protected override void Update() => above.enabled = Stick.inUse;
}
