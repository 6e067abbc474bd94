using Clv.UI.Classic;

namespace Clv;

/// <summary>Distorts marked words in the dialog window, more and more in the course of the scene.</summary>
public class ForestKitchenHypnosisTextController : VexelBehavior
{
    public float intensity, targetIntensity;
    /// <summary>Change of the intensity per second, in the Classic style.</summary>
    public float speedFactor = 0.2f;
    public float velocity;
    /// <summary>Smoothing time of the intensity in seconds, in the Modern style.</summary>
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

    /// <summary>The effect would otherwise continue in the next scene.</summary>
    protected override void OnDestroyed() => TextEffectSettings.hypnosisIntensity = TextHypnosis.intensity = 0;
}
