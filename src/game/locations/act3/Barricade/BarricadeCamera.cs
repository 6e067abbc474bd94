namespace Clv;

/// <summary>Never takes its eye off one thing.</summary>
public class BarricadeCamera : VexelBehavior
{
    public Node cameraFocus;

    protected override void Update() => Camera.Main?.node.LookAt(cameraFocus.Position);
}
