namespace Clv;

/// <summary>Moves the camera back when the player character enters this volume.</summary>
public class ExchangeCameraHint : VexelBehavior
{
    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") ExchangeCamera.main.atExchange = true;
    }
}
