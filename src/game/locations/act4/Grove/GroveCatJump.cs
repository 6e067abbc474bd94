namespace Clv;

/// <summary>Something lies in the way that is beneath a cat.</summary>
public class GroveCatJump : VexelBehavior
{
    void OnTriggerEnter(Collider other) => other.node.Get<GroveCat>()?.Jump();
}
