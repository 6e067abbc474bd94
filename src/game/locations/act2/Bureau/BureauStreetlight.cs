namespace Clv;

/// <summary>A streetlight that starts to flicker at regular intervals. The flickering gets slower and weaker until the light is steady.</summary>
public class BureauStreetlight
{
    const float DecaySpeed = 0.1f, FlickerFrequency = 32, FlickerDepth = 0.3f;

    public Node light, glow;
    /// <summary>Seconds from the start of one burst of flickering to that of the next.</summary>
    public float phase;
    public Renderer lightRenderer, glowRenderer;
    public double time;
    public float timeScale;

    public void SetUp() => (lightRenderer, glowRenderer) = (light.Get<Renderer>(), glow.Get<Renderer>());

    public void Pulse() => timeScale = 1;

    public void Flicker(float amplitude)
    {
        timeScale = Motion.MoveTowards(timeScale, 0, DecaySpeed * Clock.Delta);
        time += Clock.Delta * timeScale * timeScale * timeScale;
        float brightness = (1 - FlickerDepth * timeScale * (0.5f + 0.5f * MathF.Cos(time * MathF.Tau * FlickerFrequency))) * amplitude;
        glowRenderer.material.Set("_Albedo", brightness);
        lightRenderer.material.Set("_Albedo", Lerp.Linear(0.2f, 1, brightness));
        lightRenderer.material.Set("_Alpha", Lerp.Linear(0.8f, 1, brightness));
    }
}
