namespace Clv;

public enum DavivurMineCullMode { Show, Hide }

/// <summary>A part of the mountain that is there, or not there, while the camera is in this volume.</summary>
public class DavivurMineCull : VexelBehavior
{
    public Node target;
    public DavivurMineCullMode mode;

    protected override void Start()
    {
        if (mode == DavivurMineCullMode.Show) target.Active = false;
    }

    void OnTriggerEnter(Collider other) => Switch(other, true);
    void OnTriggerExit(Collider other) => Switch(other, false);

    void Switch(Collider other, bool inside)
    {
        if (other.node.tag == "MainCamera") target.Active = inside == (mode == DavivurMineCullMode.Show);
    }
}
