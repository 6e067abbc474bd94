/*
 * Turns its node to the main camera, if there is one.
 */
namespace Clv;

/// <summary>Always faces the camera.</summary>
public class Sprite : VexelBehavior
{
    protected override void LateUpdate()
    {
        if (Camera.Main?.node is { } viewer) node.LookAt(viewer.Position, viewer.Up);
    }
}
