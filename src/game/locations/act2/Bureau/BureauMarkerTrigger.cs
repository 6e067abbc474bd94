namespace Clv;

/// <summary>Keeps a dragged marker at the height of the player character's floor, wherever the pointer is.</summary>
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
