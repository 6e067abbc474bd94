namespace Clv;

/// <summary>Joseph's lamp. It is lit while the player character is near, and always once it has been returned.</summary>
public class JosephLamp : VexelBehavior
{
    /// <summary>Smooth time in seconds for lighting up and going out.</summary>
    const float FadeSmoothTime = 0.5f;

    public float intensity, intensityTarget;
    /// <summary>Set once the player has returned the lamp.</summary>
    public bool staysOn;
    public Renderer lamp, lampFlare, lampLines;
    public Light lampLight;
    readonly Noise1 noise = new(64);
    float intensityVelocity;

    protected override void OnEnabled() => SetVisible(true);
    protected override void OnDisabled() => SetVisible(false);

    void SetVisible(bool isOn) => lamp.enabled = lampLines.enabled = lampFlare.enabled = lampLight.enabled = isOn;

    public void LampOn() => intensityTarget = 1;
    public void LampOff() => intensityTarget = staysOn ? 1 : 0;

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
        float flicker = noise.Linear(Clock.Time * 0.1f) * 0.1f;
        intensity = Maths.DampedSpring(intensity, intensityTarget, ref intensityVelocity, FadeSmoothTime, 1, Clock.Delta);
        lamp.material.Set("_Albedo", intensity);
        lampLines.material.Set("_Albedo", intensity);
        lampFlare.material.Set("_Albedo", intensity - flicker);
        lampLight.intensity = 0.5f * intensity - flicker;
    }
}
