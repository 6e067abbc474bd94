namespace Clv;

public enum MuseumCullMode { Show, Hide }

/// <summary>Shows something only while the camera is in this volume, or only while it is not.</summary>
public class MuseumCull : VexelBehavior
{
    public Node target;
    public MuseumCullMode mode;

    protected override void Start()
    {
        if (mode == MuseumCullMode.Show) target.Active = false;
    }

    void OnTriggerEnter(Collider other) => Tell(other, mode == MuseumCullMode.Show);
    void OnTriggerExit(Collider other) => Tell(other, mode == MuseumCullMode.Hide);

    void Tell(Collider other, bool shown)
    {
        if (other.node.tag == "MainCamera") target.Active = shown;
    }
}
