namespace Clv;

/// <summary>A lamp over a road that nobody has told that it is below the earth.</summary>
public class DavivurMineHighwayLight : VexelBehavior
{
    public float intensity;
    readonly LampFlicker noise = new();

    protected override void Update() => myLight.intensity = intensity - 0.2f * noise.Waver(Clock.Time * 0.01f) + 0.1f * noise.Flicker;
}
