namespace Clv;

/// <summary>Shows an object only while the camera is inside this volume, or only while it is outside.</summary>
public abstract class CameraCull : VexelBehavior
{
    public Node target;

    protected abstract bool ShownInside { get; }

    protected override void Start()
    {
        if (ShownInside) target.IsActive = false;
    }

    void OnTriggerEnter(Collider other) => SetTargetActive(other, ShownInside);
    void OnTriggerExit(Collider other) => SetTargetActive(other, !ShownInside);

    void SetTargetActive(Collider other, bool shown)
    {
        if (other.node.tag == "MainCamera") target.IsActive = shown;
    }
}
