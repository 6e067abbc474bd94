namespace Clv;

/// <summary>On a camera: a picture that is too narrow shows as much from side to side, and more above and below.</summary>
public class NarrowScreenFieldOfView : VexelBehavior
{
    /// <summary>From here on, width to height.</summary>
    public float aspect = 1.5f;
    float lens, shown;

    protected override void LateUpdate()
    {
        // Clips and code go on setting the lens as if the picture were wide.
        if (myCamera.fieldOfView != shown) lens = myCamera.fieldOfView;
        float wider = MathF.Max(aspect / myCamera.aspect, 1);
        myCamera.fieldOfView = shown = 2 * MathF.Atan(MathF.Tan(lens / 2 * Rotations.ToRadians) * wider) * Rotations.ToDegrees;
    }
}
