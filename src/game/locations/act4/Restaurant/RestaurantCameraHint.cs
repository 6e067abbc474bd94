namespace Clv;

/// <summary>Lets the camera pan to the side on which the player character has stopped in this volume.</summary>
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
