namespace Clv;

/// <summary>It is a long way down: whoever is on it takes it at a run, with whatever leg.</summary>
public class HotmkStairs : VexelBehavior
{
    public float hurry = 1.6f;

    void OnTriggerEnter(Collider other) => Hurry(other, hurry);
    void OnTriggerExit(Collider other) => Hurry(other, 1);

    static void Hurry(Collider other, float factor)
    {
        if (other.node.Get<CharacterManager>() is not { } who) return;
        who.platform.movementSpeedFactor = factor;
        if (factor > 1) who.SetMobility(1);
    }
}
