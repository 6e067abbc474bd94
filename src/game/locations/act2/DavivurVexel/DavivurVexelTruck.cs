namespace Clv;

/// <summary>Ravida's truck underground, whose hazard lights light up the surroundings.</summary>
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
