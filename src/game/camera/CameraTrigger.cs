namespace Clv;

/// <summary>Blends a view in while the player is in this volume.</summary>
public class CameraTrigger : VexelBehavior
{
    public CameraControl control;
    public bool autoBlend;
    public float blendTime = 1;
}
