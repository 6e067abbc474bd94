namespace Clv;

/// <summary>Shows the camera its back, as it was drawn.</summary>
public class TugboatBillboard : VexelBehavior
{
    static readonly Quaternion about = Rotations.FromAxisAngle(Axis.Up, 180);

    protected override void LateUpdate() => node.Rotation = Camera.Main.node.Rotation * about;
}
