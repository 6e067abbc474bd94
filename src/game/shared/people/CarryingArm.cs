namespace Clv;

/// <summary>The arm of a character who carries something: three poses of its own, synchronised with the rest of the body.</summary>
public sealed class CarryingArm
{
    const int IdleLayer = 30, WalkLayer = 20;

    readonly CharacterPlatformMovement movement;
    readonly ClipState idle, walk, run;

    /// <summary>The clips, for example "RaveravIdleFlashlight", only move <paramref name="bone"/> and the bones below it.</summary>
    public CarryingArm(CharacterPlatformMovement movement, Node bone, string idleClip, string walkClip, string runClip)
    {
        this.movement = movement;
        idle = PrepareClip(idleClip, IdleLayer);
        walk = PrepareClip(walkClip, WalkLayer);
        run = PrepareClip(runClip, WalkLayer);

        ClipState PrepareClip(string clip, int layer)
        {
            var state = movement.myAnimation.GetRequiredClip(clip);
            (state.Layer, state.Enabled, state.Speed) = (layer, true, 0);
            state.AddBone(bone);
            return state;
        }
    }

    public bool IsCarrying => idle.Enabled;

    /// <summary>Blends the poses in, with a weight from 0 (not carrying) to 1. Returns whether the character has just started or stopped carrying.</summary>
    public bool UpdateWeight(float weight)
    {
        foreach (var (armClip, bodyClip) in (ReadOnlySpan<(ClipState, ClipState)>)[(idle, movement.idleState), (walk, movement.walkState), (run, movement.runState)])
        {
            if (bodyClip == null) continue;
            armClip.Weight = bodyClip.Weight * weight;
            armClip.NormalizedTime = bodyClip.NormalizedTime;
        }
        bool isCarrying = weight > 0;
        if (isCarrying == IsCarrying) return false;
        idle.Enabled = walk.Enabled = run.Enabled = isCarrying;
        return true;
    }
}
