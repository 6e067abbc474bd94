namespace Clv;

/// <summary>Covers the whole view, and sends the tram to the point that the player selects.</summary>
public class DavivurMineTramTrigger : VexelBehavior
{
    public DavivurMineTram tram;
    public DavivurMineTramMarker marker;
    /// <summary>Set while other components move the tram.</summary>
    public bool disableInput;
    public bool dialogActive;

    bool isDeaf => dialogActive || disableInput;

    protected override void Start()
    {
        EventManager.AddEventListener("actor-lock", () => dialogActive = true);
        EventManager.AddEventListener("actor-release", () => dialogActive = false);
    }

    public void OnPointerPress() => Head(Pointer.GetWorldPoint(), lift: true);
    public void OnPointerDrag() => Head(Pointer.GetWorldPoint());
    public void OnPointerRelease() => Drop();
    public void OnStickStart() => Head(Stick.main.position, lift: true);
    public void OnStickStay() => Head(Stick.main.position);

    public void OnTap()
    {
        Head(Pointer.GetWorldPoint());
        Drop();
    }

    /// <summary>Lets the tram roll on: the faster it is, the further.</summary>
    public void OnStickStop()
    {
        Head(tram.position - tram.node.Right * tram.velocity);
        Drop();
    }

    void Head(Vector3 point, bool lift = false)
    {
        if (isDeaf) return;
        if (lift) marker.Lift();
        tram.SetTarget(point);
    }

    void Drop()
    {
        if (!isDeaf) marker.Drop(tram.position, tram.target);
    }
}
