namespace Clv;

/// <summary>Here the other boat waits until the dinghy is far enough ahead.</summary>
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
