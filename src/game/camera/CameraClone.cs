/*
 * Works as a pair of hooks around each render: BeforeCull copies from target whichever groups have
 * their flag set, and AfterRender resets the projection. A group whose flag is off is left as it
 * is on this camera.
 */
namespace Clv;

/// <summary>Copies the selected settings of another camera before each frame.</summary>
public class CameraClone : VexelBehavior
{
    public Camera target;
    public bool transformation, clearFlags, cullingMask, projection, clippingPlanes, viewportRect;

    protected override void BeforeCull()
    {
        var camera = myCamera;
        if (transformation) node.SetPositionAndRotation(target.node.Position, target.node.Rotation);
        if (clearFlags) camera.clearMode = target.clearMode;
        if (cullingMask) camera.mask = target.mask;
        if (projection)
        {
            camera.fieldOfView = target.fieldOfView;
            camera.orthographic = target.orthographic;
            camera.size = target.size;
            camera.Projection = target.Projection;
        }
        if (clippingPlanes)
        {
            camera.near = target.near;
            camera.far = target.far;
        }
        if (viewportRect) camera.viewport = target.viewport;
    }

    protected override void AfterRender()
    {
        // Resets only the projection; the other copied values stay until the next copy overwrites
        // them.
        if (projection) myCamera.ResetProjection();
    }
}
