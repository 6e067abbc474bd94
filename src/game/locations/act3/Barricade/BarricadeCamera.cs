namespace Clv;

/// <summary>Keeps the main camera pointed at a node.</summary>
public class BarricadeCamera : VexelBehavior
{
    public Node cameraFocus;

    protected override void Update() => Camera.Main?.node.LookAt(cameraFocus.Position);
}
