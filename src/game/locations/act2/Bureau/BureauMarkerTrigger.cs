namespace Clv;

/// <summary>Ground on which a drag keeps the marker on the storey of the player, whatever it passes over.</summary>
public class BureauMarkerTrigger : MarkerTrigger
{
    public Node player;

    protected override void Start() => player = Stage.FindTagged("Player");

    public override void OnPointerDrag()
    {
        if (!enabled || !Marker.main.Exists() || Pointer.overlay) return;
        var point = Pointer.GetWorldPoint();
        if (player.Exists()) point.Y = player.Position.Y;
        Marker.main.Move(point);
    }
}
