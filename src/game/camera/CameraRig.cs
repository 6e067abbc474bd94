namespace Clv;

/// <summary>Blends all views of a scene into one.</summary>
public class CameraRig : VexelBehavior
{
    public float linearSpeed = 10, angularSpeed = 30, viewportSpeed = 0.2f, fovSpeed = 0.2f;
    public Dictionary<string, CameraControl> controls = [];
    public List<CameraControl> controlsByLayer = [];

    public static CameraRig main => CameraDriver.main?.rig.Alive();

    public void Remap() { }
    public void Sample(CameraSample sample) { }
    public void Activate(string name) { }
    public void Deactivate(string name) { }
    public void Blend(string name, float weight, float duration) { }
    /// <summary>Takes as long as the change is large, and tells how long.</summary>
    public float Blend(string name, float weight) => 0;
}
