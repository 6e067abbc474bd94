namespace Clv;

/// <summary>From here on one sees the whole hall.</summary>
public class ExchangeCameraHint : VexelBehavior
{
    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") ExchangeCamera.main.atExchange = true;
    }
}
