namespace Clv;

/// <summary>Somebody's helmet. It knocks.</summary>
public class ExchangeHelmet : ExchangeFlotsam
{
    protected override void OnCollisionEnter(Collision collision)
    {
        base.OnCollisionEnter(collision);
        ExchangeHelmetCollisionSound.main.Collide();
    }
}
