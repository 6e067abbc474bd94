namespace Clv;

/// <summary>Whoever stops in here is looked at a little from the side.</summary>
public class RestaurantCameraHint : VexelBehavior
{
    public bool havePlayer;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag == Actor.playerTag) havePlayer = true;
    }

    protected override void PhysicsStep()
    {
        var camera = RestaurantCamera.main;
        if (havePlayer) camera.hint = this;
        else if (camera.hint == this) camera.hint = null;
        havePlayer = false;
    }
}
