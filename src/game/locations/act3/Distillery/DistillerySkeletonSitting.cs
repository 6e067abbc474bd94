/*
 * Crossfades between sitting poses. Update blends from lastAnim to activeAnim, and when the
 * timeout ends it makes the current pose the old one, picks a different one and restarts the
 * blend.
 */
namespace Clv;

/// <summary>Changes the sitting pose from time to time.</summary>
public class DistillerySkeletonSitting : VexelBehavior
{
    const float BlendDuration = 2;

    public ClipState[] allAnims;
    public ClipState lastAnim, activeAnim;
    public float blendTime, timeout;

    protected override void Start()
    {
        allAnims = [myAnimation.GetOrAddClip("SkeletonSit1"), myAnimation.GetOrAddClip("SkeletonSit2"), myAnimation.GetOrAddClip("SkeletonSit3")];
        foreach (var state in myAnimation.States)
        {
            // Random starting points keep workers with the same clips from moving in step.
            state.NormalizedTime = SharedRandom.Value;
            state.Enabled = true;
            state.Weight = 0;
        }
        activeAnim = lastAnim = allAnims[0];
        // Starts with the blend complete, so the first pose shows fully.
        blendTime = 1;
        ResetTimeout();
    }

    void ResetTimeout() => timeout = 20 + 40 * SharedRandom.Value;

    protected override void Update()
    {
        blendTime = Motion.MoveTowards(blendTime, 1, Clock.Delta / BlendDuration);
        float weight = Lerp.EaseInOut(0, 1, blendTime);
        // The old pose must be written first: at the start both fields hold the same clip, which
        // gets 0 here and then 1.
        lastAnim.Weight = 1 - weight;
        activeAnim.Weight = weight;
        timeout = MathF.Max(timeout - Clock.Delta, 0);
        if (timeout > 0) return;
        ResetTimeout();
        lastAnim = activeAnim;
        activeAnim = SharedRandom.Pick(Array.FindAll(allAnims, pose => pose != lastAnim));
        blendTime = 0;
    }
}
