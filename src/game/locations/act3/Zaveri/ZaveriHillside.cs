namespace Clv;

/// <summary>The view from a hill, once all the way round.</summary>
public class ZaveriHillside : ZaveriView
{
    /// <summary>Its parent turns.</summary>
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
