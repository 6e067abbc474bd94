namespace Clv;

/// <summary>The whole road, seen from above. The camera circles around it.</summary>
public class ZaveriHillside : ZaveriView
{
    /// <summary>The transform of the camera. Its parent node turns.</summary>
    public Node cameraTransform;

    protected override void Start()
    {
        SetCamera(new Vector3(0, 1, 0), -20);
        SetFog(0, 80);
    }

    protected override void Update()
    {
        cameraTransform.Parent.LocalEuler = new Vector3(0, Clock.Cycle(OrbitSpeed), 0);
        MoveCameraTo(cameraTransform);
    }
}
