namespace Clv;

/// <summary>All that one sees is a place to send the tram to.</summary>
public class DavivurMineTramTrigger : VexelBehavior
{
    public DavivurMineTram tram;
    public DavivurMineTramMarker marker;
    /// <summary>Set by whoever moves the tram meanwhile.</summary>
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

    /// <summary>It rolls out as far as it is fast.</summary>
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
