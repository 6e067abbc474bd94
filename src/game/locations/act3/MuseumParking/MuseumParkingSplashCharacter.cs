/*
 * Turns step events from clips into splashes through MuseumParkingSplashManager, choosing the foot
 * from the playing clip and skipping steps outside a splash region.
 */
namespace Clv;

/// <summary>Makes the steps of a character splash where there is water.</summary>
public class MuseumParkingSplashCharacter : VexelBehavior
{
    public Node leftFoot, rightFoot;
    public bool inSplashRegion, isMoving;
    public CharacterPlatformMovement platformMovement;
    public Node lastFoot;

    protected override void Create() => platformMovement = Get<CharacterPlatformMovement>();

    /// <summary>
    /// Cleared at each physics step; OnTriggerStay sets it again while the contact lasts.
    /// </summary>
    protected override void PhysicsStep() => inSplashRegion = false;

    void OnTriggerStay(Collider other)
    {
        if (other.node.name.Contains("SplashRegion")) inSplashRegion = true;
    }

    /// <summary>Called by clips at each step.</summary>
    public void OnFootstep(string gait)
    {
        if (!inSplashRegion || !MuseumParkingSplashManager.main.Exists() || platformMovement is not { idleState: not null }) return;
        if (platformMovement.idleState.Weight < 0.5f)
        {
            isMoving = true;
            // Clips that blend may both report steps; only one with more than half the weight
            // counts.
            if (gait == "Run" && platformMovement.runState.Weight > 0.5f) MuseumParkingSplashManager.main.RunSplash(GetFoot(platformMovement.runState));
            if (gait == "Walk" && platformMovement.walkState.Weight > 0.5f) MuseumParkingSplashManager.main.WalkSplash(GetFoot(platformMovement.walkState));
        }
        else if (isMoving)
        {
            // The first step after coming to rest closes the walk with the other foot; later idle
            // steps stay dry.
            isMoving = false;
            MuseumParkingSplashManager.main.WalkSplash(lastFoot == leftFoot ? rightFoot : leftFoot);
        }
    }

    /// <summary>
    /// The left foot has the first half of each cycle: a time of 3.7 gives 0.7, so right.
    /// </summary>
    Node GetFoot(ClipState state) => lastFoot = Maths.Fraction(MathF.Max(state.NormalizedTime, 0)) < 0.5f ? leftFoot : rightFoot;
}
