namespace Clv;

/// <summary>What is left of the evening on the side from which one looks. It goes out while the cabin is open: four lamps are one too many.</summary>
public class TugboatSideLight : VexelBehavior
{
    const float Pace = 4;

    float full;

    protected override void Create() => full = myLight.intensity;

    protected override void LateUpdate()
    {
        myLight.intensity = full * MathF.Max(1 - TugboatStaging.main.peel * Pace, 0);
        myLight.enabled = myLight.intensity > 0;
    }
}
