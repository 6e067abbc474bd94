namespace Clv;

public enum CameraNavMode { Pan, Spin, Track }

/// <summary>Flies a camera with the gamepad, to look at a scene while it is made.</summary>
public class CameraNav : VexelBehavior
{
    public CameraNavMode mode;
    public float panSpeed = 1, trackSpeed = 1, angularSpeed = 1;
    public Node spinTransform;
}
