namespace Clv;

/// <summary>Ground on which she looks at something in particular, with the light.</summary>
public class ExchangeMarkerTrigger : MarkerTrigger
{
    public Node poi;

    public override void OnPointerOver()
    {
        base.OnPointerOver();
        if (Pointer.pressed) Look();
    }

    public override void OnTap()
    {
        base.OnTap();
        Look();
    }

    void Look()
    {
        if (ExchangeMotorboat.main.haveRavida || DialogManager.main.dialogRunning) return;
        if (poi.Exists()) Marker.main.manager.LookAt(poi);
        else Marker.main.manager.ClearLook();
    }
}
