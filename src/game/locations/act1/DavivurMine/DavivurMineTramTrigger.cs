namespace Clv;

/// <summary>Covers the whole view, and sends the tram to the point that the player selects.</summary>
public class DavivurMineTramTrigger : VexelBehavior
{
    public DavivurMineTram tram;
    public DavivurMineTramMarker marker;
    /// <summary>Set while the player must not drive: during the introduction and the endings, and while the turntable fetches, holds or turns the tram.</summary>
    public bool disableInput;
    public bool dialogActive;

    bool ignoresInput => dialogActive || disableInput;

    protected override void Start()
    {
        EventManager.AddEventListener("actor-lock", () => dialogActive = true);
        EventManager.AddEventListener("actor-release", () => dialogActive = false);
    }

    public void OnPointerPress() => SteerTowards(Pointer.GetWorldPoint(), liftMarker: true);
    public void OnPointerDrag() => SteerTowards(Pointer.GetWorldPoint());
    public void OnPointerRelease() => DropMarker();
    public void OnStickStart() => SteerTowards(Stick.main.position, liftMarker: true);
    public void OnStickStay() => SteerTowards(Stick.main.position);

    public void OnTap()
    {
        SteerTowards(Pointer.GetWorldPoint());
        DropMarker();
    }

    /// <summary>Lets the tram roll on: the faster it is, the further.</summary>
    public void OnStickStop()
    {
        SteerTowards(tram.position - tram.node.Right * tram.velocity);
        DropMarker();
    }

    void SteerTowards(Vector3 point, bool liftMarker = false)
    {
        if (ignoresInput) return;
        if (liftMarker) marker.Lift();
        tram.SetTarget(point);
    }

    void DropMarker()
    {
        if (!ignoresInput) marker.Drop(tram.position, tram.target);
    }
}
