namespace Clv;

public class HardWinterWreckShadowSpot
{
    /// <summary>The object that throws the shadow, and the shadow.</summary>
    public Node origin, shadow;
}

/// <summary>Places shadows on the road, away from a light. The higher an object is, the further away is its shadow.</summary>
public class HardWinterWreckShadow : VexelBehavior
{
    public Node origin;
    public List<HardWinterWreckShadowSpot> spots = [];
    /// <summary>Distance of a shadow from its object for each metre of the object's height, in metres.</summary>
    public float shadowLiftFactor = 1;
    /// <summary>Metres by which all shadows are moved back towards the light.</summary>
    public float pullback = 0.1f;

    protected override void Update()
    {
        float groundHeight = node.Position.Y;
        foreach (var spot in spots)
        {
            var groundPoint = spot.origin.Position with { Y = groundHeight };
            var direction = (groundPoint - origin.Position).Normalized();
            float height = MathF.Abs(spot.origin.Position.Y - groundHeight);
            spot.shadow.Forward = direction;
            spot.shadow.Position = groundPoint + new Vector3(direction.X, 0, direction.Z) * (height * shadowLiftFactor - pullback);
        }
    }
}
