namespace Clv;

/// <summary>A hole in the ground, seen from all sides.</summary>
public class ZaveriHole : ZaveriView
{
    /// <summary>The transform of the camera. Its parent node turns.</summary>
    public Node cameraTransform;

    protected override void Start() => SetFog(0, 40);

    protected override void Update()
    {
        cameraTransform.Parent.LocalEuler = new Vector3(0, Clock.Cycle(OrbitSpeed), 0);
        MoveCameraTo(cameraTransform);
    }
}
