namespace Clv;

/// <summary>Turns a flat object so that it always faces the camera.</summary>
public class Billboard : VexelBehavior
{
    /// <summary>Only turns around the vertical axis.</summary>
    public bool keepUpright;

    protected override void LateUpdate()
    {
        if (Camera.Main is not { } camera) return;
        var direction = node.Position - camera.node.Position;
        if (keepUpright) direction.Y = 0;
        node.Forward = direction;
    }
}
