namespace Clv;

/// <summary>Joseph's lamp: comes up when the player is near, and never burns quite steadily.</summary>
public class JosephLamp : VexelBehavior
{
    const float Fade = 0.5f;

    public float intensity, intensityTarget;
    public Node lamp, lampFlare, lampLight, lampLines;

    Renderer lampRenderer, lampFlareRenderer, lampLinesRenderer;
    Light lampLightLight;
    float intensityVelocity;
    Noise1 noise;

    protected override void Create()
    {
        lamp = Find("Lamp");
        lampFlare = Find("LampFlare");
        lampLight = Find("LampLight");
        lampLines = Find("LampLines");
        lampRenderer = lamp?.Get<Renderer>();
        lampFlareRenderer = lampFlare?.Get<Renderer>();
        lampLinesRenderer = lampLines?.Get<Renderer>();
        lampLightLight = lampLight?.Get<Light>();
        noise = new Noise1(64);
    }

    protected override void Enabled() => Switch(true);
    protected override void Disabled() => Switch(false);

    void Switch(bool on)
    {
        foreach (var part in (ReadOnlySpan<Component>)[lampRenderer, lampLinesRenderer, lampFlareRenderer, lampLightLight])
            if (part.Exists()) part.enabled = on;
    }

    public void LampOn() => intensityTarget = 1;
    public void LampOff() => intensityTarget = 0;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") LampOn();
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") LampOff();
    }

    protected override void LateUpdate()
    {
        if (lampRenderer is not { enabled: true }) return;
        float flicker = noise.Linear(Clock.Time * 0.1f) * 0.1f;
        intensity = Maths.DampedSpring(intensity, intensityTarget, ref intensityVelocity, Fade, 1, Clock.Delta);
        lampRenderer.material.Set("_Albedo", intensity);
        lampLinesRenderer.material.Set("_Albedo", intensity);
        lampFlareRenderer.material.Set("_Albedo", intensity - flicker);
        lampLightLight.intensity = 0.5f * intensity - flicker;
        lampFlare.LocalScale = new Vector3(lampLightLight.range);
        lampFlare.Position = lampLight.Position;
        if (Cameras.Main is { } camera) lampFlare.Forward = lampLight.Position - camera.node.Position;
    }
}
