namespace Clv;

/// <summary>Makes a camera show the same width of the scene on a narrow screen, and more above and below.</summary>
public class NarrowScreenFieldOfView : VexelBehavior
{
    /// <summary>Ratio of width to height from which the screen is wide enough.</summary>
    public float minAspect = 1.5f;
    float originalFieldOfView, appliedFieldOfView;

    protected override void LateUpdate()
    {
        // Clips and code continue to set the field of view for a wide screen.
        if (myCamera.fieldOfView != appliedFieldOfView) originalFieldOfView = myCamera.fieldOfView;
        float widening = MathF.Max(minAspect / myCamera.aspect, 1);
        myCamera.fieldOfView = appliedFieldOfView = 2 * MathF.Atan(MathF.Tan(originalFieldOfView / 2 * Rotations.ToRadians) * widening) * Rotations.ToDegrees;
    }
}
