namespace Clv;

/// <summary>Makes a cat that enters this volume jump over the obstacle.</summary>
public class GroveCatJump : VexelBehavior
{
    void OnTriggerEnter(Collider other) => other.node.Get<GroveCat>()?.Jump();
}
