namespace Clv;

/// <summary>Keeps the lamp in Ravida's hand while he climbs and drops.</summary>
public class GasStationRavidaLedgeMovement : CharacterLedgeMovement
{
    GasStationRavida ravida;

    protected override void Start()
    {
        base.Start();
        ravida = Get<GasStationRavida>();
    }

    protected override void UpdateDrop()
    {
        base.UpdateDrop();
        ravida.UpdateLamp();
    }

    protected override void UpdateJump()
    {
        base.UpdateJump();
        ravida.UpdateLamp();
    }
}
