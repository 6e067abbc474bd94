namespace Clv;

/// <summary>Ravida's truck, below the earth: its hazard lights are all the light there is.</summary>
public class DavivurVexelTruck : WaitingTruck
{
    public Light hazardsLight;
    public float hazardsMultiplier;

    protected override float Brightness => hazardsMultiplier;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        hazardsLight.intensity = 0.5f * hazardsMultiplier * hazardIntensity;
    }
}
