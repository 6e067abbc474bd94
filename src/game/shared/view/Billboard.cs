namespace Clv;

/// <summary>A flat card that always shows the camera its face.</summary>
public class Billboard : VexelBehavior
{
    /// <summary>Only turns about the world's up.</summary>
    public bool keepUpright;

    protected override void LateUpdate()
    {
        if (Camera.Main is not { } camera) return;
        var away = node.Position - camera.node.Position;
        if (keepUpright) away.Y = 0;
        node.Forward = away;
    }
}
