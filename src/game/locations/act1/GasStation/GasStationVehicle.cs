namespace Clv;

/// <summary>One of those who pass by on the highway.</summary>
public class GasStationVehicle
{
    public Node body, wheels, glare;
    /// <summary>Compared with the others.</summary>
    public float speed = 1;
    public float vibration;
    public Renderer bodyRenderer, wheelsRenderer;

    public bool active
    {
        get => body.Active;
        set => body.Active = wheels.Active = glare.Active = value;
    }
}
