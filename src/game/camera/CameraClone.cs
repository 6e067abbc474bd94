namespace Clv;

/// <summary>Makes a second camera see as another one does.</summary>
public class CameraClone : VexelBehavior
{
    public Camera target;
    public bool transformation, clearFlags, cullingMask, projection, clippingPlanes, viewportRect;
}
