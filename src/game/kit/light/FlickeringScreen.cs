/*
 * Varies a material's brightness while the television is on. The coroutine Cut picks a new
 * sceneLuminance every 1 to 3 seconds, and Update multiplies it by two noises in each frame. Both
 * stop once tvOn is false.
 */
namespace Clv;

/// <summary>A television seen from its light: it cuts from one picture to the next, and flickers.</summary>
public abstract class FlickeringScreen : VexelBehavior
{
    const string Brightness = "_Albedo";

    readonly Noise1 flicker = Waves.UpAndDown(), flutter = new(32);
    readonly float[] luminances = [0.5f, 0.75f, 1];
    public float sceneLuminance;
    public bool tvOn;

    public void OnTvOff()
    {
        tvOn = false;
        myRenderer.material.Set(Brightness, 0.1f);
    }

    public void OnTvOn()
    {
        // A repeated call would otherwise start a second Cut beside the first.
        if (tvOn) return;
        tvOn = true;
        Run(Cut());
    }

    IEnumerator<Wait> Cut()
    {
        while (tvOn)
        {
            sceneLuminance = Chance.Pick(luminances);
            yield return Wait.Seconds(Chance.Range(1, 3));
        }
    }

    protected override void Update()
    {
        if (!tvOn) return;
        // The factors stay within 0.8 to 1 and 0.6 to 1, so the darkest picture gives 0.5 * 0.8 *
        // 0.6 = 0.24.
        float flickers = 0.8f + 0.2f * Math.Clamp(flicker.Linear(25 * Clock.Time), 0, 1), drifts = 0.6f + 0.4f * Math.Clamp(flutter.Linear(0.1f * Clock.Time), 0, 1);
        myRenderer.material.Set(Brightness, sceneLuminance * flickers * drifts);
    }
}
