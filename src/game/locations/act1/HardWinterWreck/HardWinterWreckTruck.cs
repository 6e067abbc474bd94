namespace Clv;

/// <summary>Shakes the truck with its running engine, and lets its hazard lights flash.</summary>
public class HardWinterWreckTruck : VexelBehavior
{
    public Node body, hazards;
    readonly Noise1 engine = Waves.CreateTriangle(), blink = Waves.CreateHazard();
    Renderer hazardLights;

    protected override void Start() => hazardLights = hazards.Get<Renderer>();

    protected override void Update()
    {
        body.LocalPosition = new Vector3(0, 0, engine.GetIdlingShake());
        hazardLights.material.Set("_Albedo", blink.Cosine(Clock.Time));
    }
}
