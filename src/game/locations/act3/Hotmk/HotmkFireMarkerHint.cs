namespace Clv;

/// <summary>Whoever points at the fire goes and stands by it.</summary>
public class HotmkFireMarkerHint : VexelBehavior
{
    public void OnTap() => Marker.main.Drop(node.Position);
    public void OnPointerReleaseAsButton() => Marker.main.Drop(node.Position);
    public void OnStickStart() => Marker.main.Lift();
    public void OnStickStay() => Marker.main.Move(node.Position);
    public void OnStickStop() => Marker.main.Drop();
}
