namespace Clv;

/// <summary>Debug camera that follows the player character. With a gamepad, the right stick turns it, and the space bar turns it back.</summary>
public class TikiCameraTest : VexelBehavior
{
    public Node pivot;
    Vector3 positionVelocity, initialPivotEulers;

    protected override void Start()
    {
        pivot = node.Find("Pivot");
        initialPivotEulers = pivot.LocalEuler;
    }

    protected override void LateUpdate()
    {
        node.Position = Maths.AccelerateTowards(node.Position, Marker.main.followerPosition, ref positionVelocity, Marker.main.followerMaxSpeed);
        if (InputHelp.CurrentGamepad == null) return;
        if (Devices.GetKey(Key.Space).WentDown) pivot.LocalEuler = initialPivotEulers;
        else
        {
            var look = Gamepad.actions.Look.Value;
            var pivotAngles = pivot.LocalEuler;
            pivot.LocalEuler = new Vector3(pivotAngles.X - look.Y, pivotAngles.Y - look.X, pivotAngles.Z);
        }
    }
}
