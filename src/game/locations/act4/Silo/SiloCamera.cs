/*
 * Raises the camera to the conversation height, where it triggers the dialog event once and waits.
 * Ascend then retargets it to the end height, and passing the cut height triggers the blackout
 * event once. Nothing moves while the game is paused.
 */
namespace Clv;

/// <summary>Moves up the tower, and pauses for a conversation.</summary>
public class SiloCamera : VexelBehavior
{
    /// <summary>Heights in the tower, in metres.</summary>
    public float startDistance, dialogDistance, endDistance, cutToBlackDistance;
    public float acceleration = 1, maxSpeed = 1;
    /// <summary>Multiplies the speed before the conversation.</summary>
    public float preDialogSpeedFactor = 1;
    public float depth, depthTarget, depthVelocity;
    public bool reachedDialog, reachedCut;

    protected override void Start() => (depth, depthTarget) = (startDistance, dialogDistance);

    public void Ascend() => depthTarget = endDistance;

    protected override void Update()
    {
        if (GameStateManager.paused) return;
        depth = Maths.AccelerateTowards(depth, depthTarget, ref depthVelocity, acceleration, maxSpeed * (depth < dialogDistance ? preDialogSpeedFactor : 1));
        node.LocalPosition = node.LocalPosition with { Y = depth };
        // Requires a full stop at the exact height, not just passing it.
        if (!reachedDialog && depth == dialogDistance && depthVelocity == 0)
        {
            reachedDialog = true;
            EventManager.TriggerEvent("start-silo-dialog");
        }
        // Uses >= because a moving camera can skip the exact height between two frames.
        if (!reachedCut && depth >= cutToBlackDistance)
        {
            reachedCut = true;
            EventManager.TriggerEvent("cut-to-black");
        }
    }
}
