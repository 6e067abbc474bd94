using Clv.UI.Classic;

namespace Clv;

/// <summary>The longer the doctor talks, the less his words stay where they are.</summary>
public class ForestKitchenHypnosisTextController : VexelBehavior
{
    public float intensity, targetIntensity;
    /// <summary>Of typed words, in a second.</summary>
    public float speedFactor = 0.2f;
    public float velocity;
    /// <summary>Seconds in which the words of the Modern style follow.</summary>
    public float smoothing = 1;

    static bool IsModern => GameSettings.main.epoch == Epoch.Modern;

    protected override void Start()
    {
        EventManager.AddEventListener("hypnosis-light-advance", () => targetIntensity += 0.1f);
        EventManager.AddEventListener("hypnosis-strong", () =>
        {
            if (IsModern) (targetIntensity, smoothing) = (1, 10);
            else (targetIntensity, speedFactor) = (2, 0.02f);
        });
    }

    protected override void Update()
    {
        if (IsModern)
        {
            intensity = Maths.DampedSpring(intensity, targetIntensity, ref velocity, smoothing);
            TextEffectSettings.hypnosisIntensity = intensity;
            return;
        }
        intensity = Motion.MoveTowards(intensity, targetIntensity, Clock.Delta * speedFactor);
        TextHypnosis.intensity = intensity;
    }

    /// <summary>Other places have words of their own.</summary>
    protected override void OnDestroyed() => TextEffectSettings.hypnosisIntensity = TextHypnosis.intensity = 0;
}
