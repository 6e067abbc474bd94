namespace Clv;

/// <summary>People lean against the house when it leans: a little more than they would have to.</summary>
[Order(8)]
public class RestaurantBalance : VexelBehavior
{
    /// <summary>Of the house's own lean.</summary>
    public float share = 1.5f;
    Node torso;
    Quaternion left;

    protected override void Start() => torso = Find("Rig/Hips/Torso");

    protected override void LateUpdate()
    {
        // Nobody has posed him anew: he still leans.
        if (torso.LocalRotation == left) return;
        RestaurantSway.main.TransformAt(node.Position, out _, out var house);
        torso.TurnInWorld(Axis.Forward, -share * Turns.SignedAngle(Axis.Up, house.Times(Axis.Up) with { Z = 0 }, Axis.Forward));
        left = torso.LocalRotation;
    }
}
