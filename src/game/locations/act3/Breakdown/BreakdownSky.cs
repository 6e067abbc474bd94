namespace Clv;

/// <summary>Shows the twilight only while the camera looks roughly along the Z axis. In other directions, the backlight of the motorcycle is brighter.</summary>
public class BreakdownSky : VexelBehavior
{
    public Node cameraTransform, skyTransform;
    public Light backlight;
    Renderer skyRenderer;

    protected override void Start() => skyRenderer = skyTransform.Get<Renderer>();

    protected override void Update()
    {
        float viewAlongRoad = MathF.Abs(Vector3.Dot(GeometryUtils.Orthogonal(cameraTransform.Forward), Axis.Forward));
        backlight.intensity = Lerp.Linear(2, 0.5f, viewAlongRoad, 0.8f, 0.2f);
        skyRenderer.material.Set("_Albedo", Lerp.Linear(0, 1, viewAlongRoad, 0.9f, 0.1f));
    }
}
