namespace Clv;

/// <summary>Sparks where the trolley arm touches the wire. The darker the tram's light, the brighter they light up the mine.</summary>
public class DavivurMineTramSparkEmitter : LineParticleSystem
{
    /// <summary>The tram has to be faster than this to cause sparks.</summary>
    const float MinSparkSpeed = 0.05f;
    /// <summary>Decrease of the intensity per second.</summary>
    const float FadeSpeed = 2;

    public Node contact, sparkGlow;
    public Light sparkLight;
    public Sound sparkSound;
    public DavivurMineTram tramComponent;
    public DavivurMineTramLight tramLightComponent;
    public float intensity, sparkLightIntensity;
    Renderer sparkGlowRenderer;

    protected override void Start()
    {
        sparkLightIntensity = intensity = sparkLight.intensity;
        sparkLight.intensity = 0;
        sparkGlowRenderer = sparkGlow.Get<Renderer>();
        StartCoroutine(EmitSparks());
    }

    IEnumerator<Wait> EmitSparks()
    {
        while (true)
        {
            float delay = SharedRandom.Range(0.5f, 2);
            if (MathF.Abs(tramComponent.velocity) > MinSparkSpeed) Spark();
            yield return Wait.Seconds(delay);
        }
    }

    void Spark()
    {
        EventManager.TriggerEvent("davivur-mine-spark");
        intensity = sparkLightIntensity;
        AudioManager.PlayClip(sparkSound, false, 0.5f).Pitch += SharedRandom.Range(-0.25f, 0.5f);
        Emit();
    }

    protected override void Update()
    {
        intensity = Motion.MoveTowards(intensity, 0, FadeSpeed * Clock.Delta);
        var viewDirection = Camera.Main.node.Forward;
        node.Position = contact.Position;
        sparkLight.node.Position = contact.Position + viewDirection * 3;
        sparkGlow.Position = contact.Position - viewDirection * 0.5f;
        sparkGlow.Forward = viewDirection;
        sparkLight.intensity = intensity * (1 - tramLightComponent.normalizedIntensity);
        sparkGlowRenderer.material.Set("_Albedo", intensity);
        base.Update();
    }
}
