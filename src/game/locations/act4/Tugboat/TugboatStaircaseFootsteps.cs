/*
 * Compares the slope under the character with a threshold each frame, and switches the footstep
 * sounds only when the result changes. The switch goes to AnimationEventSounds if Create finds
 * one, otherwise to CharacterFootsteps.
 */
namespace Clv;

/// <summary>Plays different footsteps on stairs than on the floors at both ends.</summary>
public class TugboatStaircaseFootsteps : VexelBehavior
{
    /// <summary>Minimum slope of stairs, in degrees.</summary>
    const float MinStairPitch = 15;

    public string stairFootstepsName = "", normalFootstepsName = "";
    public bool onStairs, wasOnStairs;
    CharacterSlopeMovement slope;
    AnimationEventSounds eventSounds;
    CharacterFootsteps footsteps;

    protected override void Create()
    {
        slope = Get<CharacterSlopeMovement>();
        eventSounds = Get<AnimationEventSounds>();
        // Stays null beside AnimationEventSounds; ApplyFootsteps chooses its branch by this.
        if (!eventSounds.Exists()) footsteps = Get<CharacterFootsteps>();
        if (!eventSounds.Exists() && !footsteps.Exists())
            throw new InvalidOperationException("TugboatStaircaseFootsteps requires either CharacterFootsteps or AnimationEventSounds component.");
    }

    protected override void Update()
    {
        // The sign is dropped, so pitches of 20 and -20 both count as stairs, while exactly 15
        // does not.
        onStairs = MathF.Abs(slope.surfacePitch) > MinStairPitch;
        if (onStairs != wasOnStairs) ApplyFootsteps();
        wasOnStairs = onStairs;
    }

    void ApplyFootsteps()
    {
        if (footsteps.Exists()) footsteps.SetFootstepCollectionByName(onStairs ? stairFootstepsName : normalFootstepsName);
        else if (onStairs) eventSounds.EnableReplacementByName(stairFootstepsName);
        else eventSounds.DisableReplacementByName(stairFootstepsName);
    }
}
