namespace Clv;

/// <summary>A screen that cuts from one picture to the next, and flickers.</summary>
public class DistilleryTvFlicker : VexelBehavior
{
    const string Brightness = "_Albedo";

    public bool tvOn = true;
    public readonly Noise1 flicker = Waves.UpAndDown(), flutter = new(32);
    public readonly float[] luminances = [0.5f, 0.75f, 1];
    public float sceneLuminance;

    protected override void Start() => Run(Cut());

    public void OnTvOff()
    {
        tvOn = false;
        myRenderer.material.Set(Brightness, 0.1f);
    }

    public void OnTvOn()
    {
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
        float flickers = 0.8f + 0.2f * Math.Clamp(flicker.Linear(25 * Clock.Time), 0, 1), drifts = 0.6f + 0.4f * Math.Clamp(flutter.Linear(0.1f * Clock.Time), 0, 1);
        myRenderer.material.Set(Brightness, sceneLuminance * flickers * drifts);
    }
}
