namespace Clv;

/// <summary>The light of Raverav's telephone. While she faces the camera, a trance builds up: the camera comes closer, and the waves get higher.</summary>
public class DavivurMineRemainsCellphone : VexelBehavior
{
    /// <summary>Glow above which the trance builds up. Raverav then faces the camera to within about 19 degrees.</summary>
    const float MinGlowForTrance = 0.8f;

    public Node glow, lines, raverav;
    /// <summary>Local z position of the camera in a full trance, and without a trance.</summary>
    public float minDistance, maxDistance;
    public CameraControl cameraControl;
    /// <summary>Strength of the trance, 0 to 1, its target, and the smoothed strength.</summary>
    public float time, timeTarget, timeDamped;
    public float linesAlbedo;

    public float hiddenTime => timeDamped;

    float velocity;
    Renderer glowRenderer, linesRenderer;

    protected override void Start()
    {
        glowRenderer = glow.Get<Renderer>();
        linesRenderer = lines.Get<Renderer>();
        linesAlbedo = linesRenderer.material.GetFloat("_Albedo");
    }

    protected override void Update()
    {
        var viewDirection = (glow.Position - Camera.Main.node.Position).Normalized();
        glow.Forward = viewDirection;
        float facingFraction = Rotations.Angle(viewDirection, raverav.Forward) / 180, glowIntensity = facingFraction * facingFraction;
        glowRenderer.material.Set("_Albedo", MathF.Min(glowIntensity, 1));
        timeTarget = glowIntensity > MinGlowForTrance ? 1 : 0;
        time = timeTarget == 1 ? Motion.MoveTowards(time, 1, 0.02f * Clock.Delta) : 0;
        timeDamped = Maths.DampedSpring(timeDamped, time, ref velocity, 0.1f);
        ApplyTrance(Math.Clamp(timeDamped, 0, 1));
    }

    void ApplyTrance(float trance)
    {
        float shakeWeight = Lerp.Linear(0.25f, 1, MathF.Sin(2 * Clock.Time) * 0.5f + 0.5f);
        float distance = Lerp.Linear(maxDistance, minDistance, trance) + timeDamped * MathF.Sin(50 * Clock.Time) * 0.2f * shakeWeight;
        cameraControl.node.LocalPosition = cameraControl.node.LocalPosition with { Z = distance };
        glow.LocalScale = new Vector3(Lerp.Linear(1, 0.5f, trance));
        linesRenderer.material.Set("_Albedo", linesAlbedo * (1 - timeDamped));
        DavivurMineRemainsWaves.globalAmp = 2 * timeDamped;
        DavivurMineRemainsWaves.globalSpeed = 0.001f * timeDamped;
    }
}
