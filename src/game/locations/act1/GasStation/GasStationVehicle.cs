namespace Clv;

/// <summary>A vehicle that passes on the highway.</summary>
public class GasStationVehicle
{
    public Node body, wheels, glare;
    /// <summary>Factor for the speed of the traffic.</summary>
    public float speed = 1;
    public float vibration;
    public Renderer bodyRenderer, wheelsRenderer;
    Vector3 bodyPosition, glarePosition;

    public void Prepare()
    {
        bodyRenderer = body.Get<Renderer>();
        wheelsRenderer = wheels.Get<Renderer>();
        bodyPosition = body.LocalPosition;
        glarePosition = glare.LocalPosition;
    }

    /// <summary>Lifts everything but the wheels by <paramref name="height"/> metres.</summary>
    public void Shake(float height)
    {
        body.LocalPosition = bodyPosition + height * Axis.Up;
        glare.LocalPosition = glarePosition + height * Axis.Up;
    }

    public bool active
    {
        get => body.IsActive;
        set => body.IsActive = wheels.IsActive = glare.IsActive = value;
    }
}
