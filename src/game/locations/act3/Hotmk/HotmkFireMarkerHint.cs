namespace Clv;

/// <summary>Sends the player character to this position when the player selects the fire with the pointer or the stick.</summary>
public class HotmkFireMarkerHint : VexelBehavior
{
    public void OnTap() => Marker.main.Drop(node.Position);
    public void OnPointerReleaseAsButton() => Marker.main.Drop(node.Position);
    public void OnStickStart() => Marker.main.Lift();
    public void OnStickStay() => Marker.main.Move(node.Position);
    public void OnStickStop() => Marker.main.Drop();
}
