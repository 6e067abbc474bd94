namespace Clv;

/// <summary>Stops the motorboat in this volume until the dinghy has reached <see cref="waitUntilDinghyLocation"/>.</summary>
public class ExchangeMotorboatWait : VexelBehavior
{
    public float waitUntilDinghyLocation;
    public bool haveBoat;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.name != "ExchangeMotorboat") return;
        ExchangeMotorboat.main.Stop();
        haveBoat = true;
    }

    protected override void Update()
    {
        if (!haveBoat || ExchangeDinghy.main.location < waitUntilDinghyLocation) return;
        ExchangeMotorboat.main.Go();
        haveBoat = myCollider.enabled = false;
    }
}
