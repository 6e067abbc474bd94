namespace Clv;

/// <summary>A floating helmet that knocks against the boat.</summary>
public class ExchangeHelmet : ExchangeFlotsam
{
    protected override void OnCollisionEnter(Collision collision)
    {
        base.OnCollisionEnter(collision);
        ExchangeHelmetCollisionSound.main.Collide();
    }
}
