namespace Clv;

/// <summary>A faint evening light on the near side of the boat. Fades out while the cabin is open: a fourth light there would need the slower shader variant.</summary>
public class TugboatSideLight : VexelBehavior
{
    /// <summary>The light is off once the hull has opened by a quarter.</summary>
    const float PeelFadeFactor = 4;

    float fullIntensity;

    protected override void Create() => fullIntensity = myLight.intensity;

    protected override void LateUpdate()
    {
        myLight.intensity = fullIntensity * MathF.Max(1 - TugboatStaging.main.peel * PeelFadeFactor, 0);
        myLight.enabled = myLight.intensity > 0;
    }
}
