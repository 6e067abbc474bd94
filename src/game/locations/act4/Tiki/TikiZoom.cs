namespace Clv;

/// <summary>Zooms the camera in while the player character is in this volume. Use only one TikiZoom in a scene: a second, empty one would zoom out again.</summary>
public class TikiZoom : PresenceVolume
{
    protected override void LateUpdate()
    {
        if (!Marker.main.unlocked) return;
        if (havePlayer) TikiCamera.main.ZoomIn();
        else TikiCamera.main.ZoomOut();
    }
}
