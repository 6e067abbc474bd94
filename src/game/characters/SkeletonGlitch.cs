namespace Clv;

/// <summary>The visual effect of demagnetising a skeleton. The closer the pulse, the more magnetism is lost and the stronger the flare.</summary>
public class SkeletonGlitch : VexelBehavior
{
    /// <summary>Strength that the flare loses per second.</summary>
    const float FlareDecaySpeed = 0.5f;

    // Set by the degausser of the scene, for all skeletons.
    public static Vector3 degaussPosition;
    public static float degaussSpeed = 0.05f;
    /// <summary>Distance up to which a pulse removes all magnetism, in metres.</summary>
    public static float degaussMinRange = 5;
    /// <summary>Distance beyond which a pulse has no effect, in metres.</summary>
    public static float degaussMaxRange = 20;

    /// <summary>1 at rest.</summary>
    public float magnetism = 1;
    /// <summary>Remaining strength of the flare, from 0 to 1.</summary>
    public float degaussTime;
    public float gauss, glitch;
    public MeshTrailManager trailManager;
    public BlobShadow projector;
    public Colour projectorColor;
    public float shadowSize;
    readonly Noise1 noise = new(64);

    protected override void Create() => trailManager = Get<MeshTrailManager>();

    protected override void Start()
    {
        EventManager.AddEventListener("degauss", Degauss);
        projector = node.Find("Shadow").Get<BlobShadow>();
        projectorColor = projector.material.GetColour("_Color");
        shadowSize = projector.size *= 2;
    }

    public void Degauss()
    {
        float distanceFraction = (Vector3.Distance(node.Position, degaussPosition) - degaussMinRange) / (degaussMaxRange - degaussMinRange);
        float closeness = 1 - Math.Clamp(distanceFraction, 0, 1);
        degaussTime = magnetism * closeness;
        magnetism = Math.Clamp(magnetism - closeness, 0, 1);
    }

    protected override void Update()
    {
        magnetism = Motion.MoveTowards(magnetism, degaussTime > 0 ? 0 : 1, Clock.Delta * degaussSpeed);
        degaussTime = Motion.MoveTowards(degaussTime, 0, Clock.Delta * FlareDecaySpeed);
        gauss = degaussTime + magnetism;
        glitch = degaussTime;
        if (glitch > 0) trailManager.delta = glitch * (0.5f + Math.Clamp(noise.Cubic(Clock.Time * 0.5f), 0, 1) / 2);
        foreach (var trail in trailManager.meshTrails)
        {
            ApplyGlitch(trail.frameMaterial);
            ApplyGlitch(trail.myRenderer.material);
        }
        projector.material.Set("_Color", Colour.From(projectorColor.Vector * (1 - Math.Clamp(magnetism, 0, 1) / 2)));
        projector.size = shadowSize + 2 * shadowSize * Math.Clamp(degaussTime, 0, 1);
    }

    /// <summary>The material is null until the trail has started.</summary>
    void ApplyGlitch(Material material)
    {
        material?.Set("_SkeletonGlitch", glitch);
        material?.Set("_SkeletonGauss", gauss);
    }
}
