namespace Clv;

/// <summary>A flickering street lamp on the road in the mine.</summary>
public class DavivurMineHighwayLight : VexelBehavior
{
    public float intensity;
    readonly LampFlicker noise = new();

    protected override void Update() => myLight.intensity = intensity - 0.2f * noise.GetWaver(Clock.Time * 0.01f) + 0.1f * noise.Flicker;
}
