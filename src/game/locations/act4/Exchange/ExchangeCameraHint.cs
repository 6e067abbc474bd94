namespace Clv;

/// <summary>Moves the camera back when the player character enters the open part of the hall.</summary>
public class ExchangeCameraHint : VexelBehavior
{
    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") ExchangeCamera.main.atExchange = true;
    }
}
