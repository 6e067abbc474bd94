namespace Clv;

/// <summary>A float on the river near the restaurant.</summary>
public class RestaurantFloat : DriftingObject
{
    public RestaurantFloat() => (wobbleSpeed, wobbleAmplitude, spinSpeed, spinAmplitude, driftSpeed, driftAmplitude) =
        (new Vector3(0.9f, 0.7f, 0), new Vector3(5, 5, 0), 0.2f, 20, 0.15f, 0.3f);
}
