namespace Clv;

/// <summary>Here the camera comes nearer. One such place is enough: a second one without anybody in it would send the camera away again.</summary>
public class TikiZoom : PresenceVolume
{
    protected override void LateUpdate()
    {
        if (!Marker.main.unlocked) return;
        if (havePlayer) TikiCamera.main.ZoomIn();
        else TikiCamera.main.ZoomOut();
    }
}
