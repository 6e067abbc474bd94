namespace Clv;

/// <summary>A flat card that always shows the camera its face.</summary>
public class FacesCamera : VexelBehavior
{
    /// <summary>Only turns about the world's up.</summary>
    public bool upright;

    protected override void LateUpdate()
    {
        if (Camera.Main is not { } camera) return;
        var away = node.Position - camera.node.Position;
        if (upright) away.Y = 0;
        node.Forward = away;
    }
}
