namespace Clv;

/// <summary>Turns a sprite against the view direction of the main camera.</summary>
public class TugboatBillboard : VexelBehavior
{
    static readonly Quaternion halfTurn = Rotations.FromAxisAngle(Axis.Up, 180);

    protected override void LateUpdate() => node.Rotation = Camera.Main.node.Rotation * halfTurn;
}
