/*
 * Passes the flash strength that FlashingVehicle computes to the material of the hazard lights.
 */
namespace Clv;

/// <summary>A truck that waits with its hazard lights on.</summary>
public abstract class WaitingTruck : FlashingVehicle
{
    public Node hazards;
    Renderer hazardLights;

    protected virtual float Brightness => 1;

    protected override void Start()
    {
        hazardLights = hazards.Get<Renderer>();
        base.Start();
    }

    /// <summary>
    /// At Brightness 1, strength falls from 2 to 0, so clamping holds full light for half the
    /// flash.
    /// </summary>
    protected override void SetHazardLights(float strength) => hazardLights.material.Set("_Albedo", Math.Clamp(strength * Brightness, 0, 1));
}
