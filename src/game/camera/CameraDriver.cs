namespace Clv;

/// <summary>On the main camera: shows what the rig asks for.</summary>
public class CameraDriver : VexelBehavior
{
    public CameraRig rig;
    public Node upTransform;
    public bool cascaded;

    public static CameraDriver main => Camera.Main?.Get<CameraDriver>();

    public void Sample() { }
}
