namespace Clv;

/// <summary>Four boards on the water. They tip under whoever stands on them.</summary>
public class PhoneRoomPlatform : Afloat
{
    public static PhoneRoomPlatform main;

    /// <summary>From its middle to its edge.</summary>
    public float platformExtent = 1;
    /// <summary>Degrees, for one person at the edge.</summary>
    public float tiltAmplitude;
    PhoneRoomVisitor[] visitors = [];

    protected override void Create()
    {
        if (!main.Exists()) main = this;
        visitors = [.. Stage.All<PhoneRoomVisitor>()];
    }

    protected override void Tip()
    {
        foreach (var visitor in visitors)
        {
            if (!visitor.Exists()) continue;
            var at = wobbleTransform.PointToLocal(visitor.node.Position) / platformExtent * visitor.effectiveWeight * tiltAmplitude;
            wobbleTransform.LocalEuler += new Vector3(at.Z, 0, -at.X);
        }
    }
}

/// <summary>Weighs something, as long as it is there.</summary>
public class PhoneRoomVisitor : VexelBehavior
{
    const float Acceleration = 4;

    public bool present = true;
    public float weight = 1, effectiveWeight;
    float weightVelocity;

    protected override void Create() => effectiveWeight = weight;
    public void LeavePlatform() => present = false;
    protected override void Update() => effectiveWeight = Maths.AccelerateTowards(effectiveWeight, present ? weight : 0, ref weightVelocity, Acceleration);
}
