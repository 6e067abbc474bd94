namespace Clv;

/// <summary>Starts or stops the motorboat when the player character enters, and sets its speed factor and location unless they are negative.</summary>
public class ExchangeMotorboatTrigger : VexelBehavior
{
    public bool once = true, stop;
    public float speedFactor = -1, location = -1;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player") return;
        var boat = ExchangeMotorboat.main;
        boat.stop = stop;
        if (location >= 0) boat.SetLocation(location);
        if (speedFactor >= 0) boat.speedFactor = speedFactor;
        if (once) myCollider.enabled = false;
    }
}
