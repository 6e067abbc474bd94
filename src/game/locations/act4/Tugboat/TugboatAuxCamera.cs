namespace Clv;

/// <summary>Copies the main camera's projection, background and viewport to a second camera. The fields below replace its other settings.</summary>
public class TugboatAuxCamera : VexelBehavior
{
    public float depth = -1;
    public ClearMode clearFlags;
    public int cullingMask = -1;

    protected override void LateUpdate()
    {
        Camera mainCamera = Camera.Main, auxCamera = myCamera;
        (auxCamera.fieldOfView, auxCamera.near, auxCamera.far) = (mainCamera.fieldOfView, mainCamera.near, mainCamera.far);
        (auxCamera.orthographic, auxCamera.size, auxCamera.background, auxCamera.viewport) = (mainCamera.orthographic, mainCamera.size, mainCamera.background, mainCamera.viewport);
        (auxCamera.order, auxCamera.clearMode, auxCamera.mask) = (depth, clearFlags, cullingMask);
    }
}
