namespace Clv;

/// <summary>A surface that sends Raverav along the quay. When the player presses it, she also looks at <see cref="poi"/>, or at nothing if that is empty.</summary>
public class ExchangeMarkerTrigger : MarkerTrigger
{
    public Node poi;

    public override void OnPointerOver()
    {
        base.OnPointerOver();
        if (Pointer.pressed) LookAtPoi();
    }

    public override void OnTap()
    {
        base.OnTap();
        LookAtPoi();
    }

    void LookAtPoi()
    {
        if (ExchangeMotorboat.main.haveRavida || DialogManager.main.dialogRunning) return;
        if (poi.Exists()) Marker.main.manager.LookAt(poi);
        else Marker.main.manager.ClearLook();
    }
}
