namespace Clv;

/// <summary>Lights the scene with the flickering film, and dims the headlights of the vehicles that have parked.</summary>
public class DriveinTheaterLighting : VexelBehavior
{
    const float Out = 0.25f;

    [Singleton] public static DriveinTheaterLighting main;
    public Light screenLight;
    public Node screenGlow, projectorGlow, neonGlow, truckHeadlight, bikeHeadlight;
    /// <summary>Clips move these nodes: their height is the brightness of the headlights.</summary>
    public Node truckHeadlightControl, bikeHeadlightControl;
    public float sceneLuminance;
    public Noise1 flicker, flutter;
    public float[] luminances;
    public float screenLightIntensity;
    public bool headlightsOff;
    Renderer screenGlowRenderer, projectorGlowRenderer, truckHeadlightRenderer, bikeHeadlightRenderer;

    protected override void Create()
    {
        screenGlowRenderer = screenGlow.Get<Renderer>();
        projectorGlowRenderer = projectorGlow.Get<Renderer>();
        truckHeadlightRenderer = truckHeadlight.Get<Renderer>();
        bikeHeadlightRenderer = bikeHeadlight.Get<Renderer>();
    }

    protected override void Start()
    {
        flicker = Waves.Triangle();
        flutter = new Noise1(32);
        luminances = [0.65f, 0.8f, 1];
        screenLightIntensity = screenLight.intensity;
    }

    /// <summary>Changes the brightness at random intervals, as if a film were playing. Called by name from scripts.</summary>
    public void CutScene() => StartCoroutine(ChangeLight());

    IEnumerator<Wait> ChangeLight()
    {
        while (true)
        {
            sceneLuminance = luminances[SharedRandom.Range(0, luminances.Length)];
            yield return Wait.Seconds(SharedRandom.Range(1, 5));
        }
    }

    protected override void Update()
    {
        float breath = Math.Clamp(flutter.Linear(0.1f * Clock.Time), 0, 1), shutter = Math.Clamp(flicker.Linear(50 * Clock.Time), 0, 1);
        float light = sceneLuminance * (0.9f + 0.1f * shutter) * (0.6f + 0.4f * breath);
        if (DriveinTheaterFilm.main.Exists())
            foreach (var picture in DriveinTheaterFilm.main.pictures) Shine(picture, light);
        screenLight.intensity = light * screenLightIntensity;

        var eye = Camera.Main.node.Position;
        screenGlow.Forward = eye - screenGlow.Position;
        Shine(screenGlowRenderer, light * Math.Clamp(Vector3.Dot(Axis.Forward, eye.Normalized()), 0, 1));
        var way = (eye - projectorGlow.Position).Normalized();
        projectorGlow.Forward = way;
        Shine(projectorGlowRenderer, light * Math.Clamp(-Vector3.Dot(Axis.Forward, way), 0, 1));
        neonGlow.Forward = eye - neonGlow.Position;
    }

    protected override void LateUpdate()
    {
        float truck = truckHeadlightControl.LocalPosition.Y, bike = bikeHeadlightControl.LocalPosition.Y;
        Shine(truckHeadlightRenderer, truck);
        Shine(bikeHeadlightRenderer, bike);
        if (headlightsOff || truck >= Out || bike >= Out) return;
        headlightsOff = true;
        EventManager.TriggerEvent("characters-parked");
    }

    static void Shine(Renderer picture, float light)
    {
        foreach (var material in picture.Materials) material.Set("_Albedo", light);
    }
}
