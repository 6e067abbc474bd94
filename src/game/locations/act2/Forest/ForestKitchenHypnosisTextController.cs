using Clv.UI.Modern;

namespace Clv;

/// <summary>The longer the doctor talks, the less his words stay where they are.</summary>
public class ForestKitchenHypnosisTextController : VexelBehavior
{
    public float intensity, targetIntensity;
    public float velocity;
    /// <summary>Seconds in which the words follow.</summary>
    public float smoothing = 1;

    protected override void Start()
    {
        EventManager.AddEventListener("hypnosis-light-advance", () => targetIntensity += 0.1f);
        EventManager.AddEventListener("hypnosis-strong", () => (targetIntensity, smoothing) = (1, 10));
    }

    protected override void Update()
    {
        intensity = Maths.DampedSpring(intensity, targetIntensity, ref velocity, smoothing, float.PositiveInfinity, Clock.Delta);
        TextEffectSettings.hypnosisIntensity = intensity;
    }

    /// <summary>Other places have words of their own.</summary>
    protected override void Destroyed() => TextEffectSettings.hypnosisIntensity = 0;
}
