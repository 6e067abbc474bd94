namespace Clv;

/// <summary>The television, as the room sees it.</summary>
public class TugboatTvGlow : VexelBehavior
{
    const float Share = 0.25f;
    static readonly float[] luminances = [0.5f, 0.75f, 1];

    public bool on;
    public TugboatLightswitch lightswitch;
    public float sceneLuminance, sceneTimeout;
    readonly Noise1 flicker = Waves.UpAndDown(), flutter = new(32);

    public void TurnOn() => on = true;
    public void TurnOff() => on = false;

    protected override void Update()
    {
        sceneTimeout = Motion.Towards(sceneTimeout, 0, Clock.Delta);
        if (sceneTimeout == 0)
        {
            sceneLuminance = Chance.Pick(luminances);
            sceneTimeout = Chance.Range(1, 3);
        }
        float flickers = 0.8f + 0.2f * Math.Clamp(flicker.Linear(25 * Clock.Time), 0, 1), drifts = 0.6f + 0.4f * Math.Clamp(flutter.Linear(0.1f * Clock.Time), 0, 1);
        float light = on ? sceneLuminance * flickers * drifts : 0;
        myRenderer.material.Set("_Albedo", light);
        if (!lightswitch.Exists()) return;
        lightswitch.continuous = on;
        lightswitch.additive = Share * light;
    }
}
