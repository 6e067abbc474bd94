namespace Clv;

/// <summary>Lets the party get on and off the cart.</summary>
public class DistilleryShuttleInteraction : VexelBehavior
{
    public static DistilleryShuttleInteraction main;

    /// <summary>From as far away one is offered a ride.</summary>
    public float radius = 10;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
    }
}
