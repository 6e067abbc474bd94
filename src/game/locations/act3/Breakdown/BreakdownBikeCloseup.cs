namespace Clv;

/// <summary>The motorcycle as seen from nearby: it drifts forwards and back, its wheels are blurred, and its headlight dazzles a camera ahead of it.</summary>
public class BreakdownBikeCloseup : VexelBehavior
{
    const float Drift = 0.005f;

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
        float c = noise.Cosine(Clock.Time * Drift);
        spokeTime += Clock.Delta * spokeBlurSpeed * (c < 0 ? 0.25f : 0.25f + 1.75f * MathF.Min(c, 1));
        foreach (var wheel in (ReadOnlySpan<Node>)[blurFrontWheel, blurBackWheel, blurSidecarWheel]) wheel.LocalEuler = new Vector3(0, -spokeTime, 0);

        float ahead = 2 * noise.Cubic(Clock.Time * Drift) - 1;
        node.LocalPosition = node.LocalPosition with { Z = ahead };
        AudioEventManager.main.SetPitch("motorcycle", 1 - 0.05f * ahead);
        AudioEventManager.main.SetPitch("road-noise", 1 - 0.05f * ahead);
        Dazzle();
    }

    void Dazzle()
    {
        glare.Position = root.Position;
        glare.LookAt(currentCamera.Position with { Y = root.Position.Y });
        float along = Vector3.Dot(GeometryUtils.Orthogonal(currentCamera.Forward), Axis.Forward);
        float dazzle = Lerp.Linear(1, 0, along * 0.5f + 0.5f, 0, 0.1f);
        glareRenderer.material.Set("_Albedo", dazzle);
        glareRenderer.enabled = dazzle > 0;
    }
}
