/*
 * Scales the material's starting value, read once in Start, by a fast and a slow noise in each
 * Update, so the changes never accumulate.
 */
namespace Clv;

/// <summary>The flickering screen of a television.</summary>
public class LabTvScreen : VexelBehavior
{
    public string property = "_Albedo";
    readonly Noise1 flicker = Waves.CreateTriangle(), flutter = new(32);
    float baseLuminance;

    protected override void Start() => baseLuminance = myRenderer.material.GetFloat(property);

    protected override void Update()
    {
        float flickerValue = Math.Clamp(flicker.Linear(25 * Clock.Time), 0, 1), flutterValue = Math.Clamp(flutter.Linear(0.025f * Clock.Time), 0, 1);
        // Each factor lies between 0.8 and 1, so together they range from 0.64 to 1.
        myRenderer.material.Set(property, baseLuminance * (0.8f + 0.2f * flickerValue) * (0.8f + 0.2f * flutterValue));
    }
}
