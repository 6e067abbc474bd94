namespace Clv;

/// <summary>Turns to the camera, but stays upright.</summary>
public class MuseumBillboard : VexelBehavior
{
    protected override void LateUpdate()
    {
        if (Camera.Main is not { } camera) return;
        node.LookAt(camera.node.Position);
        node.Forward = node.Forward with { Y = 0 };
    }
}
