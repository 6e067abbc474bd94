namespace Clv;

/// <summary>Copies the main camera's projection and background to a second camera, which renders other layers.</summary>
public class TugboatAuxCamera : VexelBehavior
{
    public float depth = -1;
    public ClearMode clearFlags;
    public int cullingMask = -1;

    protected override void LateUpdate()
    {
        Camera main = Camera.Main, auxCamera = myCamera;
        (auxCamera.fieldOfView, auxCamera.near, auxCamera.far) = (main.fieldOfView, main.near, main.far);
        (auxCamera.orthographic, auxCamera.size, auxCamera.background, auxCamera.viewport) = (main.orthographic, main.size, main.background, main.viewport);
        (auxCamera.order, auxCamera.clearMode, auxCamera.mask) = (depth, clearFlags, cullingMask);
    }
}
