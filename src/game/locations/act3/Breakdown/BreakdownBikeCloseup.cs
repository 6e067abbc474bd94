namespace Clv;

/// <summary>The motorcycle as seen from nearby: it drifts forwards and back, its wheels are blurred, and its headlight dazzles a camera ahead of it.</summary>
public class BreakdownBikeCloseup : VexelBehavior
{
    const float DriftSpeed = 0.005f;

    public Node blurFrontWheel, blurBackWheel, blurSidecarWheel;
    /// <summary>Degrees per second. The actual speed varies between a quarter and twice as much.</summary>
    public float spokeBlurSpeed;
    public Node glare, currentCamera, root;

    readonly Noise1 noise = new(64);
    float spokeTime;
    Motorcycle mc;
    Renderer glareRenderer;

    protected override void Start()
    {
        mc = Get<Motorcycle>();
        glareRenderer = glare.Get<Renderer>();
    }

    protected override void LateUpdate()
    {
        mc.blurAmount = 1;
        float driftNoise = noise.Cosine(Clock.Time * DriftSpeed);
        spokeTime += Clock.Delta * spokeBlurSpeed * (driftNoise < 0 ? 0.25f : 0.25f + 1.75f * MathF.Min(driftNoise, 1));
        foreach (var wheel in (ReadOnlySpan<Node>)[blurFrontWheel, blurBackWheel, blurSidecarWheel]) wheel.LocalEuler = new Vector3(0, -spokeTime, 0);

        float forwardOffset = 2 * noise.Cubic(Clock.Time * DriftSpeed) - 1;
        node.LocalPosition = node.LocalPosition with { Z = forwardOffset };
        AudioEventManager.main.SetPitch("motorcycle", 1 - 0.05f * forwardOffset);
        AudioEventManager.main.SetPitch("road-noise", 1 - 0.05f * forwardOffset);
        UpdateGlare();
    }

    void UpdateGlare()
    {
        glare.Position = root.Position;
        glare.LookAt(currentCamera.Position with { Y = root.Position.Y });
        float viewAlongRoad = Vector3.Dot(GeometryUtils.Orthogonal(currentCamera.Forward), Axis.Forward);
        float glareAlbedo = Lerp.Linear(1, 0, viewAlongRoad * 0.5f + 0.5f, 0, 0.1f);
        glareRenderer.material.Set("_Albedo", glareAlbedo);
        glareRenderer.enabled = glareAlbedo > 0;
    }
}
