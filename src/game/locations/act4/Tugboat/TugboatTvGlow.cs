namespace Clv;

/// <summary>The light of the television on the room.</summary>
public class TugboatTvGlow : ScreenLight
{
    /// <summary>Fraction of the screen's brightness that is added to the objects of the light switch.</summary>
    const float LightswitchFactor = 0.25f;

    public bool on;
    public TugboatLightswitch lightswitch;
    public float sceneTimeout;

    public void TurnOn() => on = true;
    public void TurnOff() => on = false;

    protected override void Update()
    {
        sceneTimeout = Motion.MoveTowards(sceneTimeout, 0, Clock.Delta);
        if (sceneTimeout == 0) sceneTimeout = ShowNextImage();
        float brightness = on ? GetBrightness() : 0;
        myRenderer.material.Set("_Albedo", brightness);
        if (!lightswitch.Exists()) return;
        lightswitch.continuous = on;
        lightswitch.additive = LightswitchFactor * brightness;
    }
}
