namespace Clv;

/// <summary>Copies the main camera's projection and background to a second camera, which renders other layers.</summary>
public class TugboatAuxCamera : VexelBehavior
{
    public float depth = -1;
    public ClearMode clearFlags;
    public int cullingMask = -1;

    protected override void LateUpdate()
    {
        Camera main = Camera.Main, own = myCamera;
        (own.fieldOfView, own.near, own.far) = (main.fieldOfView, main.near, main.far);
        (own.orthographic, own.size, own.background, own.viewport) = (main.orthographic, main.size, main.background, main.viewport);
        (own.order, own.clearMode, own.mask) = (depth, clearFlags, cullingMask);
    }
}
